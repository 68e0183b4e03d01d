/*
 * Checks a multipart upload against an in-memory storage whose parts end when the test says so.
 * The upload asks for its part tasks, which the storage hands out unstarted; the test then runs
 * them last to first and steps the loop until the callback has answered. The storage keeps the
 * list it was asked to complete, which has to be in part order although the parts ended in
 * reverse.
 */
namespace Tessary.Framework.Tests;

public sealed class UploadTests
{
    [Theory]
    [InlineData(10, 0, true, "1:0123 2:4567 3:89")]
    [InlineData(8, 0, true, "1:0123 2:4567")]
    [InlineData(10, 2, false, null)]
    [InlineData(0, 0, false, null)]
    public void Parts_that_end_in_any_order_are_completed_in_theirs(int length, int failingPart, bool expected, string? completed)
    {
        using var app = new TestApp();
        var storage = new Storage(failingPart);
        byte[] bytes = [.. Enumerable.Range(0, length).Select(i => (byte)i)];
        List<bool> answers = [];
        _ = OSSHelper.AsyncUploadParts(storage, "bucket", "work", bytes, "id", partSize: 4, answers.Add);
        foreach (Action end in Enumerable.Reverse(storage.Ends)) end();
        app.Loop.StepUntil(() => answers.Count > 0);

        Assert.Equal([expected], answers);
        Assert.Equal(completed, storage.Completed);
    }

    private sealed class Storage(int failingPart) : IObjectStorage
    {
        public List<Action> Ends { get; } = [];

        public string? Completed { get; private set; }

        public string InitiateMultipartUpload(string bucketName, string objectName) => "id";

        /// <summary>
        /// With ten bytes and a part size of 4 the parts hold 4, 4 and 2 bytes; the tag joins the
        /// byte values, so part 3 becomes "89".
        /// </summary>
        public PartETag UploadPart(UploadPartRequest request) => request.PartNumber == failingPart
            ? throw new IOException("The part was lost.")
            : new(request.PartNumber, string.Concat(new BinaryReader(request.PartStream).ReadBytes(request.PartSize)));

        public Task<PartETag> UploadPartAsync(UploadPartRequest request)
        {
            // An unstarted task lets the test choose when the part ends, and RunSynchronously
            // keeps a thrown IOException in the task instead of throwing it into the test.
            var part = new Task<PartETag>(() => UploadPart(request));
            Ends.Add(part.RunSynchronously);
            return part;
        }

        public void CompleteMultipartUpload(string bucketName, string objectName, string uploadId, IReadOnlyList<PartETag> parts) =>
            Completed = string.Join(' ', parts.Select(part => $"{part.PartNumber}:{part.ETag}"));
    }
}
