/*
 * Opens the slate collection and queues assets only for the pieces that the player has, because
 * SlateIcon draws the others without a sprite.
 */
using Orvane.Assets;

namespace Orvane;

/// <summary>The collection of slates.</summary>
public sealed class SlateSelectController : PopupController
{
    public static string PrefabName => "SlateSelect";

    public override void OnRequestAssets(ControllerParameter? parameter, Completion completion)
    {
        var pieces = GameData.Instance.Slates.FindListed().SelectMany(slate => slate.SlatePieces.Belongings);
        Form.AddToRequest<SlatePieceForm>(pieces.Select(piece => piece.Id), Asset.DependencyMode.WithChild);
        base.OnRequestAssets(parameter, completion);
    }
}
