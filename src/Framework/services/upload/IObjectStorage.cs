namespace Tessary.Framework;

/// <summary>The client of an object-storage service. The host makes and configures it.</summary>
public interface IObjectStorage
{
    /// <returns>The id of the upload.</returns>
    string InitiateMultipartUpload(string bucketName, string objectName);

    PartETag UploadPart(UploadPartRequest request);

    /// <summary>Uploads a part without waiting. It may end on any thread.</summary>
    Task<PartETag> UploadPartAsync(UploadPartRequest request);

    /// <param name="parts">In ascending order of their numbers.</param>
    void CompleteMultipartUpload(string bucketName, string objectName, string uploadId, IReadOnlyList<PartETag> parts);
}

/// <param name="PartNumber">From 1.</param>
/// <param name="PartStream">Stands at the part's first byte.</param>
public sealed record UploadPartRequest(
    string BucketName, string ObjectName, string UploadId, int PartNumber, int PartSize, Stream PartStream);

/// <summary>The receipt for one part.</summary>
public readonly record struct PartETag(int PartNumber, string ETag);
