using System.Globalization;
using System.Text;
using Engine;
using GameBase;
using GameLogic;
using GameNative;

namespace Desktop.Game;

/// <summary>"--skills [SKILL [CASTER]]": the skill editor, without login and without a server.</summary>
sealed class GameSkillEditorMain
{
    readonly int? m_skill;
    readonly uint? m_caster;

    public GameSkillEditorMain(string[] args)
    {
        int at = Array.IndexOf(args, "--skills");
        uint? Number(int behind) =>
            uint.TryParse(args.ElementAtOrDefault(at + behind), NumberStyles.None, CultureInfo.InvariantCulture, out uint number)
                ? number
                : null;
        (m_skill, m_caster) = ((int?)Number(1), Number(2));
    }

    public void Open()
    {
        if (Assets.Stream(TavexStartup.ConfigFile) is { } config)
            BaseConfigInfo.Init(null, Encoding.UTF8.GetString(config), out _);
        if (!GameMain.Prepare())
        {
            Log.Error("The content has not been built.");
            App.Quit(1);
            return;
        }
        DPlatform.RegistImp(new DesktopPlatform(isEditor: true));
        GameStart.TeachWords();
        ScriptApp.Instance.InitInSkillEditorMode();
        SkillEditorBattle.Open(m_skill, m_caster);
    }
}
