using System.Numerics;

namespace Engine;

/// <summary>Finds the faces that lie flat against a neighbour, as most do in a landscape of blocks.</summary>
internal static class CoveredFaces
{
    private const float Steps = 64; // a unit has so many places that count as different

    public static void Mark(List<Solid> solids)
    {
        var covers = solids.SelectMany(FacesAlongAxes).Where(face => face.CanCover).ToLookup(face => face.Key, face => face.Box);
        foreach (var solid in solids)
        {
            var isCovered = new bool[solid.Planes.Length];
            foreach (var face in FacesAlongAxes(solid))
                isCovered[face.Index] = covers[(-face.Key.Normal, face.Key.Place)].Any(cover => cover.With(face.Box) == cover);
            if (isCovered.SequenceEqual(solid.IsCovered)) continue;
            isCovered.CopyTo(solid.IsCovered);
            solid.Forget();
        }
    }

    private static IEnumerable<FlatFace> FacesAlongAxes(Solid solid)
    {
        foreach (var (index, face) in solid.Mesh.Faces.Index())
        {
            Vector3 normal = Rounded(solid.Planes[index].Normal), across = Vector3.Abs(normal);
            if (Vector3.Sum(across) != 1) continue;
            Vector3[] corners = [.. face.Corners.Select(corner => Rounded(solid.Points[corner]))];
            var box = corners.Aggregate(Box3D.Empty, (sum, corner) => sum.With(corner));
            bool isRectangle = corners.Length == 4 && corners.All(corner => Vector3.Min(corner - box.Min, box.Max - corner) == default);

            // The exact place across the face, and the unit square along it.
            Vector3 place = Vector3.Lerp(Vector3.Round(box.Centre, MidpointRounding.ToNegativeInfinity), box.Centre, across);
            yield return new(index, (normal, place), box, isRectangle && face.IsOpaque);
        }
    }

    private static Vector3 Rounded(Vector3 vector) => Vector3.Round(vector * Steps) / Steps;

    private readonly record struct FlatFace(int Index, (Vector3 Normal, Vector3 Place) Key, Box3D Box, bool CanCover);
}
