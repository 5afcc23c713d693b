namespace Orvane.Packing.Checks;

internal sealed class ItemRule : RecordRule
{
    public override void Run(RecordCheck records)
    {
        // A part is looked up by its kind and grade.
        foreach (var duplicates in records.Of<CustomizeItemForm>().GroupBy(item => (item.EquipmentType, item.Grade))
            .Where(duplicates => duplicates.Count() > 1))
            records.Fault(
                duplicates.Last(),
                $"_grade: {duplicates.First().id} is the {duplicates.Key.EquipmentType} part of grade {duplicates.Key.Grade} already.");

        foreach (var ship in records.Of<ShipForm>())
        {
            if (!ship.equipments.Select(equipment => (int)equipment.type).SequenceEqual(Enumerable.Range(0, ShipEquipment.Count)))
                records.Fault(ship, "equipments: A ship needs all seven equipment types, in order.");
            else if (Array.Exists(ship.equipments, equipment => equipment.levelDetails.Length != ShipEquipment.MaxLevel))
                records.Fault(ship, "equipments: Each equipment needs ten levels.");
            else if (ship.GetValue(ShipEquipmentType.BombSpeed, ShipEquipment.MaxLevel) <= 0)
                records.Fault(ship, "equipments: BombSpeed must be positive at the highest level.");
        }

        foreach (var slate in records.Of<SlateForm>())
        {
            if (slate.SlatePieces.Length != Consts.SlatePieceCount)
                records.Fault(slate, "_slatePieces: A slate needs nine pieces.");
            foreach (var piece in slate.SlatePieces.Where(piece => piece!.Slate != slate))
                records.Fault(slate, $"_slatePieces: Piece {piece!.id} belongs to another slate.");
        }

        foreach (var power in records.Of<TreasurePowerForm>())
        {
            if (power.Treasures.Length != Consts.TreasureCount
                || Array.Exists(power.Treasures, treasure => treasure!.TreasurePower != power))
                records.Fault(power, "_treasures: A power needs three treasures that refer back to it.");
            if (power.Values.Count != power.Effects.Length)
                records.Fault(power, "_values: Each effect needs one value.");
        }
    }
}
