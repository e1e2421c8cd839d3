using Desktop.Gallery;
using Engine;

var beside = Path.Combine(AppContext.BaseDirectory, "content");
var content = Directory.Exists(beside) ? beside : Path.Combine(AppContext.BaseDirectory, "../../../content");
return App.Run(new("Jade and Ink", AppMode.Window, content, ""), GalleryScreen.Open);
