/*
 * Checks the physics and curve helpers against values worked out by hand. The first two tests
 * drive a real Body in an empty test game, so formula and simulation have to agree. The last test
 * needs no game, since it evaluates pure functions.
 */
using System.Numerics;

namespace Orvane.Tests;

public sealed class CurveTests
{
    [Fact]
    public void A_body_with_computed_drag_stops_at_the_predicted_distance()
    {
        using var test = TestGame.Empty();
        var body = new GameObject("body").Add<Body>();
        body.Velocity = new(46, 0);
        body.Drag = Physics2DUtil.GetDrag(46, moveLength: 30);
        Assert.Equal(46, Physics2DUtil.GetVelocity(body.Drag, 30), 3);
        // The body keeps a small remaining speed at the predicted time, so the stop is a near stop
        // and both checks use ranges.
        test.Run(Physics2DUtil.GetStopTimeExpectation(46, body.Drag));
        Assert.InRange(body.Position.X, 29, 31);
        Assert.InRange(body.Velocity.X, 0.15f, 0.3f);
    }

    [Fact]
    public void Rotating_the_velocity_keeps_the_speed()
    {
        using var test = TestGame.Empty();
        var body = new GameObject("body").Add<Body>();
        (body.Mass, body.Velocity) = (7, new(3, 0));
        Physics2DUtil.AddVelocityAngle(body, MathF.PI / 2);
        Assert.Equal(3, body.Velocity.Y, 4);
        Assert.Equal(0, body.Velocity.X, 4);
    }

    [Fact]
    public void Curves_match_their_given_points_and_velocities()
    {
        var parabora = Parabora.Process3Points(new(1, 3), new(2, 8), new(-1, 5));
        Assert.Equal((3, 8, 5), (Round(parabora.Evaluate(1)), Round(parabora.Evaluate(2)), Round(parabora.Evaluate(-1))));
        // The third argument pairs x = 0 with slope -2. The curve is then y = x² - 2x + 1, whose
        // lowest point lies at x = 1.
        parabora = Parabora.Process2PointsAndVelocity(new(0, 1), new(2, 1), new(0, -2));
        Assert.Equal((1, 1, -2), (Round(parabora.Evaluate(2)), Round(parabora.Center), Round(parabora.Velocity(0))));

        var cubic = CubicFunction.Process2PointsAnd2Velocities(new(0, 0), new(1, 1), new(0, 0), new(1, 0));
        Assert.Equal(1.5f, cubic.Velocity(0.5f), 4);
        cubic = CubicFunction.Process3PointsAndVelocity(new(0, 1), new(1, 4), new(2, -1), new(1, 5));
        Assert.Equal(
            (1, 4, -1, 5), (Round(cubic.Evaluate(0)), Round(cubic.Evaluate(1)), Round(cubic.Evaluate(2)), Round(cubic.Velocity(1))));

        var path = new Interpolate3();
        path.Add(0, default);
        path.Add(2, new(2, 0, 0));
        // This key is added out of time order on purpose. At 1.5 the result must lie halfway
        // between the keys at 1 and 2.
        path.Add(1, new(0, 1, 0));
        Assert.Equal(2, path.TimeLength);
        Assert.Equal(new Vector3(1, 0.5f, 0), path.Evaluate(1.5f));
        Assert.Equal(new Vector3(2, 0, 0), path.Evaluate(9));

        static int Round(float value) => (int)MathF.Round(value);
    }
}
