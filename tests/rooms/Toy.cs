/*
 * Provides a small networked component and a game whose content has a template for it, so tests
 * can observe creation data and remote calls.
 */
using System.Numerics;

namespace Orvane.Tests;

/// <summary>A minimal shared object for tests.</summary>
public sealed class Toy : NetplayBehaviour
{
    public (int, Vector3) InitialState { get; private set; }
    public int Size { get; private set; }

    /// <summary>
    /// Unlike Grow, this has no RemoteCall attribute; a Size of -1 reveals that it ran.
    /// </summary>
    public void Secret() => Size = -1;

    /// <summary>
    /// The first creation value has to be an int, or the cast throws.
    /// </summary>
    protected override void OnCreated() => InitialState = ((int)NetplayView.InstantiationData[0]!, Object.Position);

    /// <summary>
    /// Multiplying by the caller's id makes the sender visible: 3 from player 2 adds 6.
    /// </summary>
    [RemoteCall]
    private void Grow(int by, RoomPlayer from) => Size += by * from.Id;
}

internal static class ToyGame
{
    /// <summary>Starts a game that has the template of <see cref="Toy"/>.</summary>
    public static TestGame Open() => TestGame.With(
        TestContent.Of(
            ("templates/NetplayRPCMessanger.xml", "<Template><NetplayRPCMessanger/></Template>"),
            ("templates/NetplayViews/Toy.xml",
                "<Template><Object><Component type=\"NetplayView\"/><Component type=\"Toy\"/></Object></Template>")),
        typeof(Toy).Assembly);
}
