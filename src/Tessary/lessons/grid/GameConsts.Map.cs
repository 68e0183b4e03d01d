/*
 * Writes the marks and tips of the stage grid to JSON and reads them back. Both directions walk
 * the two-dimensional array through Cells as one flat run, so the position in the list alone says
 * which cell a record belongs to. ParseJson therefore insists on equal dimensions before it
 * touches a cell.
 */
using System.Runtime.InteropServices;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Lessons;

internal sealed partial class GameConsts
{
    /// <summary>Column after column, each from the bottom row up, as the map file has them.</summary>
    private Span<GridInfo> Cells => GridDic.Length == 0 ? [] : MemoryMarshal.CreateSpan(ref GridDic[0, 0], GridDic.Length);

    /// <summary>
    /// The dimensions go along because the records carry no coordinates of their own.
    /// </summary>
    public JObject ToJson()
    {
        var cells = new JArray();
        foreach (ref readonly var cell in Cells)
            cells.Add(new JObject
            {
                ["overlap"] = cell.Overlap,
                ["passable"] = cell.Passable,
                ["tip"] = (int)cell.Tip,
                ["source"] = cell.Source,
            });
        return new JObject { ["x"] = XCount, ["y"] = YCount, ["gridInfos"] = cells };
    }

    /// <summary>Fills the cells of the present grid. False for a map that does not belong to it, which changes nothing.</summary>
    public bool ParseJson(JToken? mapJson)
    {
        if (!mapJson.JsonContainsKey("x") || !mapJson.JsonContainsKey("y"))
        {
            ScriptLog.Warn("challenge map json do not have x y");
            return false;
        }
        int x = mapJson.GetInt("x"), y = mapJson.GetInt("y");
        // In a grid of other dimensions the same position would mean another cell. With 8 rows,
        // record 10 is column 1, row 2; with 5 rows it would be column 2, row 0.
        if (x != XCount || y != YCount)
        {
            ScriptLog.Warn($"challenge map json x {x} y {y} is not same with {XCount} {YCount}");
            return false;
        }
        if (mapJson["gridInfos"] is not JArray records) return false;
        var cells = Cells;
        // A short list leaves the remaining cells as they were, and surplus records are ignored.
        for (int i = 0; i < Math.Min(cells.Length, records.Count); i++) Read(records[i], ref cells[i]);
        return true;
    }

    /// <summary>
    /// Writes straight into the grid's array through the reference. A key that is missing keeps the
    /// cell's present value.
    /// </summary>
    private static void Read(JToken record, ref GridInfo cell)
    {
        cell.Overlap = record.GetBool("overlap", cell.Overlap);
        cell.Passable = record.GetBool("passable", cell.Passable);
        // Keeps the number within the enum: -3 becomes 0, and anything above the last value
        // becomes unknown.
        cell.Tip = (GridTip)Math.Clamp(record.GetInt("tip", (int)cell.Tip), 0, (int)GridTip.unknown);
        cell.Source = record.GetString("source", cell.Source);
    }
}
