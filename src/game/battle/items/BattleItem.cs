using System.Numerics;
using Orvane.Netplays;

namespace Orvane.Battles.Items;

/// <summary>A pickup dropped by a combo. A flying cat collects it, and that cat's owner applies its effect.</summary>
public abstract class BattleItem : NetplayBehaviour, IContactEnter
{
    protected const string Folder = "NetplayViews/BattleItemPrefabs/";

    /// <summary>Seconds of game time until the item disappears.</summary>
    private readonly float _lifeTime = 12;

    /// <summary>Seconds for which it blinks before that.</summary>
    private readonly float _blinkTime = 3;
    private readonly float _blinkInterval = 0.15f;

    /// <summary>The item's look.</summary>
    private readonly GameObject _picture = null!;

    /// <summary>The room message that shows this kind's effect to the other players.</summary>
    protected abstract MessageKey MessageKey { get; }

    /// <summary>Instantiates an effect in the field.</summary>
    public static GameObject CreateEffect(Template template, Vector3 position)
    {
        var effect = template.Instantiate(IBattle.Instance.Field);
        effect.LocalPosition = position;
        return effect;
    }

    /// <summary>Applies the item. Runs only on the client that owns the cat.</summary>
    public abstract void Execute(PartyUnit colUnit);

    public void OnContactEnter(Contact contact)
    {
        if (PartyUnit.GetStrike(contact.Other) is not { } unit)
            return;
        SoundFXHelper.Play("ItemGet", forced: true, loop: false, 0);
        if (!unit.IsMine)
            return;
        Execute(unit);
        Object.Get<NetplayViewDestroyer>()!.Execute();
    }

    /// <summary>Shows the effect on this client.</summary>
    /// <param name="position">The position passed to <see cref="Announce"/>, or zero.</param>
    protected abstract void ShowEffect(Vector3 position);

    /// <summary>Shows the effect on every client and counts the pickup for the daily missions.</summary>
    protected void Announce(MissionGroup mission, Vector3? position = null)
    {
        NetplayMessageManager.Instance.ServeProperty(MessageKey, position is { } sent ? [sent] : []);
        ShowEffect(position ?? default);
        GameData.Instance.Achievement.RecordBattleItemGot(mission);
    }

    protected override void OnCreated()
    {
        if (!IBattle.HasInstance)
        {
            Call(Object.Destroy);
            return;
        }
        // Attached to the field, because another item of the kind may be collected after this one is gone.
        NetplayMessageManager.Instance.SetReceivedEvent(MessageKey, IBattle.Instance.Field, OnReceivedEffect);
        Object.SetParent(IBattle.Instance.Field, keepWorldTransform: true);
        RootObject.GetInstance<Battle>()?.Combo.MakeRoomFor(Object.Position);
        Object.Destroy(_lifeTime, Clock.Game);
        Start(Blink());
    }

    private void OnReceivedEffect(object?[] values)
    {
        var position = values is [Vector3 received] ? received : default;
        if (float.IsFinite(position.LengthSquared()))
            ShowEffect(position);
    }

    private IEnumerator<Wait> Blink()
    {
        yield return new WaitForBattleTime(_lifeTime - _blinkTime);
        while (true)
        {
            _picture.ActiveSelf = !_picture.ActiveSelf;
            yield return new WaitForBattleTime(_blinkInterval);
        }
    }
}
