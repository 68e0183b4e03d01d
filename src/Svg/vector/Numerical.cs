namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>Integration and root finding for curves, in single precision.</summary>
public static class Numerical
{
    public const float EPSILON = 1e-12f;
    public const float MACHINE_EPSILON = 1.12e-16f;
    public const float CURVETIME_EPSILON = 1e-8f;
    public const float GEOMETRIC_EPSILON = 1e-7f;
    public const float TRIGONOMETRIC_EPSILON = 1e-8f;
    public const float KAPPA = 0.55228472f;

    private const int MinOrder = 2, MaxOrder = 16;

    // Gauss-Legendre nodes and weights; the row of order n holds the nodes that are not negative.
    private static readonly float[][] abscissas = new float[MaxOrder - MinOrder + 1][];
    private static readonly float[][] weights = new float[MaxOrder - MinOrder + 1][];

    static Numerical()
    {
        for (int n = MinOrder; n <= MaxOrder; n++)
        {
            int count = (n + 1) / 2;
            abscissas[n - MinOrder] = new float[count];
            weights[n - MinOrder] = new float[count];
            for (int i = 0; i < count; i++)
            {
                (double node, double weight) = LegendreRoot(n, count - 1 - i);
                abscissas[n - MinOrder][i] = (float)node;
                weights[n - MinOrder][i] = (float)weight;
            }
        }
    }

    public static bool isZero(float val) => val is >= -EPSILON and <= EPSILON;

    public static bool isMachineZero(float val) => val is >= -MACHINE_EPSILON and <= MACHINE_EPSILON;

    /// <summary>The integral of f from a to b by n points, 2 to 16.</summary>
    public static float Integrate(Func<float, float> f, float a, float b, int n)
    {
        float[] x = abscissas[n - MinOrder], w = weights[n - MinOrder];
        float half = (b - a) * 0.5f, middle = half + a;
        bool isOdd = n % 2 == 1;
        float sum = isOdd ? w[0] * f(middle) : 0;
        for (int i = isOdd ? 1 : 0; i < x.Length; i++) sum += w[i] * (f(middle + half * x[i]) + f(middle - half * x[i]));
        return half * sum;
    }

    /// <summary>Newton's method, kept between a and b.</summary>
    public static float FindRoot(Func<float, float> f, Func<float, float> df, float x, float a, float b, int n, float tolerance)
    {
        for (int i = 0; i < n; i++)
        {
            float fx = f(x), dx = fx / df(x), next = x - dx;
            if (Math.Abs(dx) < tolerance)
            {
                x = next;
                break;
            }
            if (fx > 0)
            {
                b = x;
                x = next <= a ? (a + b) * 0.5f : next;
            }
            else
            {
                a = x;
                x = next >= b ? (a + b) * 0.5f : next;
            }
        }
        return Math.Clamp(x, Math.Min(a, b), Math.Max(a, b));
    }

    /// <summary>b² - ac, exact enough where both terms nearly cancel.</summary>
    public static float GetDiscriminant(float a, float b, float c) => (float)((double)b * b - (double)a * c);

    /// <summary>A power of two that brings very large or small values near 1; 0 when none is needed.</summary>
    public static float GetNormalizationFactor(params ReadOnlySpan<float> values)
    {
        float greatest = 0;
        foreach (float value in values) greatest = Math.Max(greatest, value);
        if (greatest == 0 || greatest is not (< 1e-8f or > 1e8f)) return 0;
        return (float)Math.Pow(2, -Math.Round((float)Math.Log2(greatest)));
    }

    /// <summary>
    /// The real roots of ax² + bx + c between min and max, or all when min is NaN. -1 when every x is one.
    /// </summary>
    public static int SolveQuadratic(float a, float b, float c, List<float> roots, float min, float max)
    {
        float x1, x2 = float.PositiveInfinity;
        if (Math.Abs(a) < EPSILON)
        {
            if (Math.Abs(b) < EPSILON) return Math.Abs(c) < EPSILON ? -1 : 0;
            x1 = -c / b;
        }
        else
        {
            b *= -0.5f; // read as ax² - 2bx + c
            float discriminant = GetDiscriminant(a, b, c);
            if (discriminant != 0 && Math.Abs(discriminant) < MACHINE_EPSILON)
            {
                float factor = GetNormalizationFactor(Math.Abs(a), Math.Abs(b), Math.Abs(c));
                if (factor != 0) discriminant = GetDiscriminant(a *= factor, b *= factor, c *= factor);
            }
            x1 = float.PositiveInfinity;
            if (discriminant >= -MACHINE_EPSILON)
            {
                float root = discriminant < 0 ? 0 : MathF.Sqrt(discriminant);
                float sum = b < 0 ? b - root : b + root;
                x1 = sum == 0 ? c / a : sum / a;
                x2 = sum == 0 ? -x1 : c / sum;
            }
        }

        roots.Clear();
        int count = Report(x1, roots, min, max);
        return x2 == x1 ? count : count + Report(x2, roots, min, max);
    }

    /// <summary>
    /// As <see cref="SolveQuadratic"/>, for ax³ + bx² + cx + d: one root by Newton's method, the others from what is left.
    /// </summary>
    public static int SolveCubic(float a, float b, float c, float d, List<float> roots, float min, float max)
    {
        float factor = GetNormalizationFactor(Math.Abs(a), Math.Abs(b), Math.Abs(c), Math.Abs(d));
        if (factor != 0) (a, b, c, d) = (a * factor, b * factor, c * factor, d * factor);
        if (Math.Abs(a) < EPSILON) return SolveQuadratic(b, c, d, roots, min, max);

        float x = 0, b1 = b, c2 = c;
        if (Math.Abs(d) >= EPSILON)
        {
            x = FindCubicRoot(a, b, c, d);
            b1 = a * x + b;
            c2 = b1 * x + c;
            // The quotient's coefficients are more exact from the other end when the root is large.
            if (Math.Abs(a) * x * x > Math.Abs(d / x))
            {
                c2 = -d / x;
                b1 = (c2 - c) / x;
            }
        }
        int count = SolveQuadratic(a, b1, c2, roots, min, max);
        return count < 0 || roots.Contains(x) ? count : count + Report(x, roots, min, max);
    }

    private static float FindCubicRoot(float a, float b, float c, float d)
    {
        float Value(float at) => ((a * at + b) * at + c) * at + d;
        float Slope(float at) => (3 * a * at + 2 * b) * at + c;

        // Starts beyond the outermost root on its side of the inflection point, so the steps close in from one side.
        float x = -b / a / 3;
        float height = Value(x) / a, spread = -Slope(x) / a, side = height < 0 ? -1 : 1;
        float reach = MathF.Cbrt(Math.Abs(height));
        if (spread > 0) reach = 1.324718f * Math.Max(reach, MathF.Sqrt(spread));
        float next = x - side * reach;
        if (next == x) return x;
        do
        {
            x = next;
            float slope = Slope(x);
            if (slope != 0) next = x - Value(x) / slope;
        }
        while (side * next > side * x);
        return x;
    }

    private static int Report(float root, List<float> roots, float min, float max)
    {
        if (!float.IsFinite(root)) return 0;
        if (!float.IsNaN(min))
        {
            if (!(root > min - EPSILON && root < max + EPSILON)) return 0;
            root = Math.Clamp(root, min, max);
        }
        roots.Add(root);
        return 1;
    }

    // The i-th greatest root of the Legendre polynomial of order n, with its weight.
    private static (double Node, double Weight) LegendreRoot(int n, int i)
    {
        double x = Math.Cos(Math.PI * (i + 0.75) / (n + 0.5)), slope = 1;
        for (int step = 0; step < 20; step++)
        {
            double p = x, before = 1;
            for (int k = 2; k <= n; k++) (p, before) = (((2 * k - 1) * x * p - (k - 1) * before) / k, p);
            slope = n * (x * p - before) / (x * x - 1);
            x -= p / slope;
        }
        if (Math.Abs(x) < 1e-14) x = 0;
        return (x, 2 / ((1 - x * x) * slope * slope));
    }
}
