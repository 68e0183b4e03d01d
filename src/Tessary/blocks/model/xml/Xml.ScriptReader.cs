using System.Collections;
using System.Xml;

namespace Tessary.Blockwork;

internal static partial class Xml
{
    /// <summary>Builds one script with events off, and can pause after any block. It doesn't recurse, however deep the script is.</summary>
    private sealed class ScriptReader
    {
        private readonly Workspace _workspace;
        private readonly int _standing;

        /// <summary>The routines under way. Each yields an inner one that must run first, or null where a pause may come.</summary>
        private readonly Stack<IEnumerator> _open = [];

        public ScriptReader(XmlNode xml, Workspace workspace, bool withViews, string? blockId = null)
        {
            (_workspace, _standing) = (workspace, workspace.topBlocks.Count);
            if (withViews) _open.Push(InitViews());
            _open.Push(ReadStack(xml, blockId));
        }

        /// <summary>The first block of the stack that was finished last: in the end, of the script.</summary>
        public Block Top { get; private set; } = null!; // set before the first stack is finished

        /// <returns>False when it paused.</returns>
        public bool Read(Func<bool>? shouldPause = null)
        {
            using var noEvents = Events.Off(shouldPause is null ? "xml dom to block" : "xml dom to block async");
            try
            {
                while (_open.TryPeek(out IEnumerator? routine))
                {
                    if (!routine.MoveNext()) _open.Pop();
                    else if (routine.Current is IEnumerator inner) _open.Push(inner);
                    else if (shouldPause?.Invoke() == true) return false;
                }

                return true;
            }
            catch
            {
                Abandon();
                throw;
            }
        }

        /// <summary>The fragments would pass for scripts. The project keeps what they were read from.</summary>
        public void Abandon()
        {
            using var noEvents = Events.Off("xml dom to block");
            using var kept = _workspace.Scripts.Pause();
            while (_workspace.topBlocks.Count > _standing) _workspace.topBlocks[^1].Dispose();
        }

        // The top block comes last, so that nothing is on the canvas before all is there.
        private IEnumerator InitViews()
        {
            List<Block> blocks = Top.GetDescendants(false);
            for (int i = blocks.Count - 1; i >= 0; i--)
            {
                yield return null;
                blocks[i].InitView();
            }
        }

        private IEnumerator ReadStack(XmlNode first, string? blockId)
        {
            var stack = new List<(Block Block, bool IsShadow)>();
            for (XmlNode? at = first, below; at != null; at = below)
            {
                Block block = NewBlock(at, stack.Count == 0 ? blockId : null);
                stack.Add((block, IsNamed(at, "shadow")));
                yield return null;
                below = null;
                foreach (XmlElement part in ChildrenOf(at))
                {
                    if (IsNamed(part, "next")) below = Held(block.nextConnection, part, needsId: false);
                    else if (IsNamed(part, "value") || IsNamed(part, "statement")) yield return Plug(block, part);
                    else ReadPart(block, part);
                }

                ReadFlags(block, at);
            }

            for (int i = stack.Count - 2; i >= 0; i--)
            {
                if (stack[i + 1].Block.previousConnection is { } previous) stack[i].Block.nextConnection?.Connect(previous, false);
            }

            foreach (var (block, isShadow) in stack)
            {
                if (isShadow) block.SetShadow(true);
            }

            Top = stack[0].Block;
        }

        private Block NewBlock(XmlNode xml, string? blockId)
        {
            string? type = XmlUtil.GetAttribute(xml, "type");
            if (type == null) BlockLog.Warn("Block type unspecified: " + xml.OuterXml);
            bool hasView = !ForceHideBlockView && bool.Parse(XmlUtil.GetAttribute(xml, "hasView") ?? "true");
            return _workspace.NewBlock(type, blockId ?? XmlUtil.GetAttribute(xml, "id"), false, hasView);
        }

        private IEnumerator Plug(Block block, XmlElement part)
        {
            string? name = XmlUtil.GetAttribute(part, "name");
            if (block.GetInput(name)?.connection is not { } socket)
            {
                BlockLog.Warn($"Ignoring non-existent input {name} in block {block.rawType} with xml {part.OuterXml}");
                yield break;
            }

            if (Held(socket, part, needsId: true) is not { } element) yield break;
            yield return ReadStack(element, null);
            if (Top.outputConnection != null) socket.Connect(Top.outputConnection, true);
            else if (Top.previousConnection != null) socket.Connect(Top.previousConnection, false);
        }

        /// <summary>Gives the connection its shadow, and returns what is to be built there.</summary>
        private static XmlElement? Held(Connection? connection, XmlElement part, bool needsId)
        {
            var (inner, shadow) = BlocksIn(part);
            if (shadow != null) connection?.SetShadowDom(needsId && inner != null ? WithId(shadow) : shadow);
            return inner ?? shadow;
        }
    }
}
