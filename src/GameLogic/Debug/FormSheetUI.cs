namespace GameLogic;

/// <summary>For developers: "forms 5101 5108" shows these models, "forms wings 5401 5407" what the hero can wear on his back.</summary>
public sealed partial class FormSheetUI() : FullWindow(0)
{
    const float Size = 52,
        Depth = 300,
        Yaw = -152,
        Turned = -20,
        Lean = 4;
    const int Poses = 3,
        ShowsOff = 2;

    internal static void Register() => Dev.Word("forms", what =>
        {
            string[] words = what.Split(' ');
            var (first, last) = (uint.Parse(words[^2]), uint.Parse(words[^1]));
            Ui.Open<FormSheetUI>(window => window.Draw(first, (int)(last - first + 1), words.Length > 2));
        });

    void Draw(uint first, int count, bool wings) => m_poses.Fill(count * Poses, (cell, i) =>
        {
            uint id = first + (uint)(i / Poses);
            int pose = i % Poses;
            var model = ModelConfigMgr.Instance.GetModelConfig(id);
            if (wings)
                cell.m_figure.UpdateMainPlayerModel(wingID: id);
            else
                cell.m_figure.UpdateMonsterModel(id);
            cell.m_figure.ChangeScale(Size * (wings ? 1 : model?.UIScale ?? 1));
            cell.m_figure.ChangeLocalPos(new(0, 0, Depth));
            cell.m_figure.ChangeRota(Lean, pose == 1 ? Turned : Yaw, 0);
            cell.m_figure.SetBool(AnimatorParamDefine.Show, pose == ShowsOff);
            cell.m_textName.Set($"{id}");
        });
}

public sealed partial class FormPose : UIWindowWidget;
