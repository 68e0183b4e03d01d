/*
 * Works out the block's nominal size and the offsets of its connections from its corner.
 * PlaceScript calls MeasureRows when the view's MeasureBars returns true. RenderCompute then sorts
 * the visible inputs into rows and stores sizes on rows, inputs and fields; RenderDraw needs those
 * sizes and walks the rows downwards to set offsets, width and height. Mouths and the lower
 * connection take their height from the bars of the view, or from the running nominal sum without
 * a view. GetHeightWidth sizes a whole stack, and MeasureSocket uses it to let a row grow with the
 * blocks inside.
 */
using System.Numerics;
using Toolkit;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

// Gives the connections their places within the block. The nominal sizes of the rows serve until the view is laid out.
internal partial class BlockSvg
{
    public const int GRID_UNIT = 4;
    public const int SEP_SPACE_X = 8;
    public const int NOTCH_WIDTH = 32;
    public const int NOTCH_HEIGHT = 8;
    public const int STATEMENT_INPUT_EDGE_WIDTH = 16;
    public const int EXTRA_STATEMENT_ROW_Y = 32;
    public const int INPUT_SHAPE_HEIGHT = 32;
    public const int INPUT_AND_FIELD_MIN_X = 48;
    public const int INLINE_PADDING_Y = 4;
    public const int START_HAT_HEIGHT = 16; // nothing reads it
    /// <summary>
    /// Has to differ from NEXT_STATEMENT, because rows are told apart by that value alone.
    /// </summary>
    public const int INLINE = -1;

    private const float MouthConnectionX = 80;
    private const float HeightWithoutRows = 43;

    /// <summary>Nothing can be attached above the block.</summary>
    public bool startHat { get; private set; }

    // Nominal; the view has the real size.
    public float height { get; private set; }
    public float width { get; private set; }

    /// <summary>The connections keep their places within the block.</summary>
    public bool ConnectionPositionLocked { private get; set; }

    private bool IsDefinition => realtype == PROCEDURES_DEFINITION_BLOCK_TYPE;

    /// <summary>The nominal width and height of the block with those below it; zero without a view.</summary>
    public Vector2 GetHeightWidth()
    {
        Vector2 size = blockView?.GetDefaultHeight() ?? Vector2.Zero;
        // Stacked blocks overlap by the notch, so two blocks of height 48 give 48 + 48 - 8 = 88.
        // The walk ends at the first block without a view.
        for (Block? at = GetNextBlock(); at is BlockSvg { blockView: { } view }; at = at.GetNextBlock())
        {
            Vector2 below = view.GetDefaultHeight();
            size = new(MathF.Max(size.X, below.X), size.Y + below.Y - NOTCH_HEIGHT);
        }

        return size;
    }

    public Rect GetBoundingRectangle()
    {
        ((float x, float y), Vector2 size) = (GetRelativeToSurfaceXY(), GetHeightWidth());
        return new(x, y, size.X, size.Y);
    }

    /// <summary>Groups the inputs into rows: each mouth is one, and so is what lies between two of them.</summary>
    public InputRows RenderCompute(float iconWidth)
    {
        InputRows rows = new();
        InputRow? row = null;
        int labelWidth = 0;
        foreach (Input input in inputList)
        {
            if (!input.visible) continue;
            // In a definition, whatever follows the mouth stays in the mouth's row and adds no
            // field widths.
            bool joinsMouth = IsDefinition && row?.type == NEXT_STATEMENT;
            // Two values, a mouth and another value give three rows: both values, the mouth, the
            // last value.
            if (row == null || !joinsMouth && (row.type == NEXT_STATEMENT || input.type == NEXT_STATEMENT))
            {
                rows.Add(row = new() { type = input.type == NEXT_STATEMENT ? NEXT_STATEMENT : INLINE });
            }

            row.push(input);
            MeasureSocket(input, row);
            // The icon's width counts only for inputs of the first row; the new row has been added
            // by now, so its count is 1.
            input.fieldWidth = (rows.Count == 1 ? iconWidth : 0) + MeasureFields(input, row, countsWidths: !joinsMouth);
            if (row.type != NEXT_STATEMENT) continue;
            labelWidth = Math.Max(labelWidth, (int)input.fieldWidth);
            rows.hasStatement = true;
        }

        // The widest mouth label, cut to whole units, plus the edge: 72 gives 88.
        rows.statementEdge = labelWidth + STATEMENT_INPUT_EDGE_WIDTH;
        foreach (InputRow each in rows.rows) rows.bottomEdge += each.height;
        return rows;
    }

    public void RenderDraw(int iconWidth, InputRows inputRows)
    {
        startHat = outputConnection == null && previousConnection == null;
        RenderDrawTop();
        RenderDrawBottom(RenderDrawRight(inputRows));
    }

    public void RenderDrawTop() => SetOffset(previousConnection, NOTCH_WIDTH, 0);

    /// <returns>The nominal height of the rows.</returns>
    public float RenderDrawRight(InputRows inputRows)
    {
        float cursorY = 0;
        bool isFirstMouth = true;
        for (int i = 0; i < inputRows.Count; i++)
        {
            InputRow row = inputRows[i];
            if (row.type == NEXT_STATEMENT)
            {
                Input mouth = row.inputList[0];
                // The first mouth hangs below the upper bar, later ones below the middle bar.
                SetOffset(mouth.connection, MouthConnectionX, (isFirstMouth ? blockView?.UpBarY : blockView?.MidBarY) ?? cursorY);
                isFirstMouth = false;
                if (mouth.connection?.IsConnected() == true) Widen(inputRows.statementEdge + mouth.renderWidth);
                // A mouth with no inline row after it still needs a bar under it. A value row of
                // 40 and a last, empty mouth of 24 make 40 + 32 + 24 = 96.
                bool needsBar = i + 1 == inputRows.Count || inputRows[i + 1].type == NEXT_STATEMENT;
                if (needsBar && !IsDefinition) cursorY += EXTRA_STATEMENT_ROW_Y;
            }
            else
            {
                inputRows.rightEdge = MathF.Max(inputRows.rightEdge, PlaceValues(row, cursorY));
                Widen(inputRows.rightEdge);
            }

            cursorY += row.height;
        }

        return inputRows.Count == 0 ? HeightWithoutRows : cursorY;
    }

    public void RenderDrawBottom(float cursorY)
    {
        // The notch sticks out below the rows only if a block can follow: 96 becomes 104.
        height = nextConnection == null ? cursorY : cursorY + NOTCH_HEIGHT;
        SetOffset(nextConnection, NOTCH_WIDTH, (hasNextStatement < 1 ? blockView?.UpBarY : blockView?.BottomBarY) ?? cursorY);
    }

    /// <summary>
    /// Skips a missing connection, so callers can pass optional ones unchecked.
    /// </summary>
    private static void SetOffset(Connection? connection, float x, float y) => (connection as RenderedConnection)?.setOffsetInBlock(x, y);

    private static void MeasureSocket(Input input, InputRow row)
    {
        (input.renderWidth, input.renderHeight, row.statementNotchAtBottom) = (0, 0, true);
        if (input.connection is not { } connection) return;
        // An empty socket counts as 32 high: a value adds its padding and gets 40, a mouth loses
        // the notch and gets 24. A stack that ends in a cap keeps its full height.
        Vector2 size = (connection.TargetBlock() as BlockSvg)?.GetHeightWidth() ?? new(0, INPUT_SHAPE_HEIGHT);
        if (connection.Type == INPUT_VALUE) size.Y += 2 * INLINE_PADDING_Y;
        else if (EndsInCap(connection)) row.statementNotchAtBottom = false;
        else size.Y -= NOTCH_HEIGHT;
        (input.renderWidth, input.renderHeight) = (size.X, MathF.Max(0, size.Y));
        row.height = MathF.Max(row.height, input.renderHeight);
    }

    private static float MeasureFields(Input input, InputRow row, bool countsWidths)
    {
        float sum = 0;
        for (int i = 0; i < input.fieldRow.Count; i++)
        {
            Field field = input.fieldRow[i];
            if (i > 0) sum += SEP_SPACE_X;
            field.renderWidth = field.GetSize().X;
            // Two editable neighbours get a second gap: widths 40 and 24 sum to 80, otherwise to
            // 72.
            field.renderSep = i > 0 && input.fieldRow[i - 1].EDITABLE && field.EDITABLE ? SEP_SPACE_X : 0;
            if (countsWidths) sum += field.renderWidth + field.renderSep;
            row.height = MathF.Max(row.height, field.GetSize().Y);
        }

        return sum;
    }

    private void MeasureRows()
    {
        // While locked, offsets, width and height all stay as they were.
        if (ConnectionPositionLocked) return;
        int iconWidth = isZedavuzExtension && outputConnection != null ? GRID_UNIT : 0;
        RenderDraw(iconWidth, RenderCompute(iconWidth));
    }

    /// <returns>Where the row ends.</returns>
    private float PlaceValues(InputRow row, float top)
    {
        float cursor = 0;
        foreach (Input input in row.inputList)
        {
            cursor = 0;
            if (input.type != INPUT_VALUE) continue;
            if (previousConnection != null) cursor = INPUT_AND_FIELD_MIN_X;
            SetOffset(input.connection, cursor, top + row.height / 2);
            cursor += input.renderWidth + SEP_SPACE_X;
        }

        // Takes back the gap after the last value. With a previous connection, a single value 60
        // wide starts at 48 and ends the row at 48 + 60 + 8 - 8 + 8 = 116; a row without values
        // ends at 0.
        return cursor - SEP_SPACE_X + row.paddingEnd;
    }

    /// <summary>
    /// Drops the fraction, and a smaller value changes nothing.
    /// </summary>
    private void Widen(float to) => width = MathF.Max(width, (int)to);

    internal sealed class InputRows
    {
        public readonly List<InputRow> rows = [];
        public float bottomEdge, rightEdge, statementEdge;
        public bool hasStatement;

        public int Count => rows.Count;
        public InputRow this[int index] => rows[index];

        public void Add(InputRow row) => rows.Add(row);
    }

    internal sealed class InputRow
    {
        public readonly List<Input> inputList = [];
        public float height, paddingStart = SEP_SPACE_X, paddingEnd = SEP_SPACE_X;

        /// <summary>NEXT_STATEMENT for a mouth, else <see cref="INLINE"/>.</summary>
        public int type;

        public bool statementNotchAtBottom;

        public void push(Input input) => inputList.Add(input);
    }
}
