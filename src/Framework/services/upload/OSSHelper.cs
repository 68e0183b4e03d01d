using Engine;

namespace Tessary.Framework;

/// <summary>Uploads bytes to an object storage in parts.</summary>
public static class OSSHelper
{
    /// <summary>The id of the upload; null when the service fails.</summary>
    public static string? InitiateMultipartUpload(IObjectStorage client, string bucketName, string objectName)
    {
        try
        {
            return client.InitiateMultipartUpload(bucketName, objectName);
        }
        catch (Exception e) // the host's client may fail in any way
        {
            EngineLog.Error("InitiateMultipartUpload Exception: " + e.Message);
            return null;
        }
    }

    /// <summary>Sends the parts one after the other, and waits for each.</summary>
    public static List<PartETag> UploadParts(
        IObjectStorage client, string bucketName, string objectName, byte[] bytesToUpload, string uploadId, int partSize) =>
        [.. Cut(bucketName, objectName, bytesToUpload, uploadId, partSize).Select(client.UploadPart)];

    /// <summary>Sends all parts at once and completes the upload.</summary>
    /// <param name="callback">Called on the main thread, with true when all of it worked.</param>
    public static async KxTask AsyncUploadParts(
        IObjectStorage client, string bucketName, string objectName, byte[] bytesToUpload, string uploadId, int partSize,
        Action<bool>? callback)
    {
        Task<PartETag>[] parts = [];
        bool isDone = false;
        try
        {
            parts = [.. Cut(bucketName, objectName, bytesToUpload, uploadId, partSize).Select(client.UploadPartAsync)];
            await foreach (Task<PartETag> part in Task.WhenEach(parts)) await part; // the first failure ends the waiting
            PartETag[] receipts = await Task.WhenAll(parts);
            await Task.Run(() => client.CompleteMultipartUpload(bucketName, objectName, uploadId, receipts));
            isDone = true;
        }
        catch (Exception e) // as above
        {
            EngineLog.Error((parts.Length == 0 ? "AsyncUploadParts Exception: " : "Upload Oss Exception: ") + e.Message);
        }

        callback?.Invoke(isDone);
    }

    private static IEnumerable<UploadPartRequest> Cut(string bucketName, string objectName, byte[] bytes, string uploadId, int partSize)
    {
        ArgumentOutOfRangeException.ThrowIfZero(bytes.Length);
        ArgumentOutOfRangeException.ThrowIfLessThan(partSize, 1);
        for (long start = 0, number = 1; start < bytes.Length; start += partSize, number++)
        {
            var stream = new MemoryStream(bytes, writable: false) { Position = start };
            yield return new(bucketName, objectName, uploadId, (int)number, (int)Math.Min(partSize, bytes.Length - start), stream);
        }
    }
}
