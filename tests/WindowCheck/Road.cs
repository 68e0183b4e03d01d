/*
 * Solves the lessons one after the other with real mouse and key input. Walk clicks through two
 * guided lessons, then lets each Move of a level pull its block into place, starts the level and
 * goes on to the next. Moves lean on their order: a block goes directly under its hat and pushes
 * down those placed before, and the fields of the newest block are found because it comes first.
 */
using System.Numerics;

namespace WindowCheck;

/// <summary>A child's way through all lessons, from the start page to the start page.</summary>
internal static class Road
{
    // From the last block to the first, because each is put right under its hat.
    private static readonly (string Name, Move[] Blocks)[] Levels =
    [
        ("Three steps", [Step("Right"), Step("Right"), Step("Right")]),
        ("Coins",
        [
            Step("Right"), Steps("Right"), Step("Up"), PickUp("Up"), Steps("Up"), Steps("Right"), PickUp("Right"), Step("Right"),
        ]),
        ("Rivers",
        [
            Step("Left"), Step("Up"), Jump("Up"), Step("Right"), Steps("Right"), PickUp("Right"), Jump("Right"), Step("Right"),
        ]),
        ("Slimes",
        [
            Jump("Up"), Step("Right"), Steps("Right"), Attack("Right"), Steps("Right"), Attack("Right"), Steps("Right"), Attack("Right"),
            Step("Right"),
        ]),
        ("The log",
        [
            new("Control", "repeat") { Number = "8" }, new("Control", "if") { Below = "repeat" }, Jump("Right") with { Below = "if" },
            Step("Right") with { Below = "else" }, new("Challenge", "is") { Way = "Right", IsCondition = true },
        ]),
        ("The apple",
        [
            new("Control", "repeat") { Number = "24", Below = "when start clicked" }, new("Motion", "move") { Below = "repeat" },
        ]),
    ];

    public static void Walk(Visit visit)
    {
        RunningProgram program = visit.Start();
        program.Click(program.Saying("First steps"));
        // Each guided lesson takes a single click before the next one is offered.
        for (int guided = 0; guided < 2; guided++)
        {
            program.Click(program.Named("Blocks1"));
            program.Click(program.Saying("Next lesson"));
        }

        foreach (var (name, blocks) in Levels)
        {
            // "Coins" therefore runs from its last entry to its first: one step right, pick up
            // right, go for right, go for up, and so on.
            foreach (Move move in blocks) move.Make(program);
            Scenarios.ClickStart(program);
            // Waiting for this button is the check that the level was solved; if it does not
            // appear, the scenario fails.
            program.Click(program.Saying(name == "The apple" ? "To the start page" : "Next lesson"));
        }
        // The result is not needed: finding the word proves that the start page is back.
        program.Saying("Create");
    }

    private static Move Step(string way) => new("Motion", "go one step") { Way = way };

    private static Move Steps(string way) => new("Motion", "go for") { Way = way };

    private static Move Jump(string way) => new("Motion", "jump") { Way = way };

    private static Move PickUp(string way) => new("Challenge", "pick up") { Way = way };

    private static Move Attack(string way) => new("Challenge", "attack") { Way = way };

    /// <summary>One block from the palette, and what is chosen or typed in it.</summary>
    private sealed record Move(string Category, string Words)
    {
        private static readonly Vector2 ElseMouth = new(2, 26); // from the word "else"

        public string? Way { get; init; }

        public string? Number { get; init; }

        /// <summary>
        /// The words that the block above begins with, or "else" for the second branch of an "if".
        /// In "The log" the jump goes below "if" and the step below "else".
        /// </summary>
        public string Below { get; init; } = "when the level starts";

        /// <summary>
        /// A condition goes into the slot of the "if" block, not under a block, so Below is not
        /// used for it.
        /// </summary>
        public bool IsCondition { get; init; }

        public void Make(RunningProgram program)
        {
            Vector2 joint = FindJoint(program);
            // The category is clicked only when the palette does not already offer the block
            // within reach.
            if (Scenarios.InPalette(program.Screen(), Words) == null) program.Click(program.Saying(Category));
            Scenarios.Pull(program, Words, joint);
            if (Way is not null) ChooseWay(program, Way);
            if (Number is null) return;
            // The field has to be clicked first, as the keys go to whatever has the focus. "24" is
            // typed as 2, 4 and Return.
            program.Click(Part(program, "FieldNumberView"));
            foreach (char digit in Number) program.Press(digit.ToString());
            program.Press("Return");
        }

        private Vector2 FindJoint(RunningProgram program)
        {
            if (IsCondition) return Scenarios.Script(program, "if").All().First(control => control.Name == "AngleFieldMode").Place;
            if (Below == "else") return program.Saying("else").Place + ElseMouth;
            // The joint is the lower left corner of the bar: one at (300, 100) that is 40 high
            // gives (300, 140).
            Control above = Scenarios.Script(program, Below).All().First(control => control.Name == "UpBar");
            return above.Place + new Vector2(0, above.Size.Y);
        }

        private void ChooseWay(RunningProgram program, string way)
        {
            if (way == "Right") return; // as the palette offers it
            program.Click(Part(program, "FieldGridView"));
            // The grid is searched for on the whole screen and not inside the block. Until it is
            // open the choice is null, and Find goes on waiting.
            program.Click(program.Find(way, screen => screen.All().FirstOrDefault(control => control.Type == "ChooseGridView")?.All()
                .FirstOrDefault(cell => cell.Name == way)));
        }

        /// <summary>Of the block that was pulled last, which is the first of its kind.</summary>
        private Control Part(RunningProgram program, string type) =>
            Scenarios.Script(program, Words.Split(' ')[0]).All().First(control => control.Type == type);
    }
}
