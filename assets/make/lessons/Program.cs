using Bench;
using Engine;
using SkiaSharp;
using Tessary.Scenes;
using Tessary.VM;

// Draws the shipped lessons for the start page. Each picture shows what moves in the level, from the student's point of view.
string folder = args[0];
Directory.CreateDirectory(folder);
foreach (ShippedLesson lesson in ShippedLesson.All)
{
    using var program = new OffscreenProgram();
    program.Open(lesson.File, launcher => launcher.OnEnterChallengeStudentMode());
    for (int frame = 0; frame < 30; frame++) program.RunFrame();

    // Twice the size of a tile's picture.
    var size = lesson.IsGuided ? new SKSizeI(784, 312) : new SKSizeI(512, 264);
    using var target = new RenderTarget(size.Width, size.Height);
    new StageCamera(program.Context).Draw(target.Canvas, PlaceOfStage(program.Targets, size));
    using Texture picture = target.ReadTexture();
    File.WriteAllBytes(Path.Combine(folder, Path.GetFileName(lesson.PicturePath) + ".png"), ImageCodec.EncodePng(picture));
}

// The stage is larger than the picture, so that the sprites fill most of it.
static SKRect PlaceOfStage(TargetManager targets, SKSizeI picture)
{
    const float margin = 22;
    SKRect seen = SKRect.Empty;
    foreach (RenderedTarget3D target in targets.targets.OfType<RenderedTarget3D>().Where(each => !each.isStage && each.visible))
    {
        var model = target.RectInStageCoord;
        if (model.width > 0) seen = Join(seen, new(model.x, model.y, model.xMax, model.yMax));
    }
    if (seen.IsEmpty) seen = new(-200, -120, 200, 100);
    seen.Inflate(margin, margin);
    float scale = MathF.Min(picture.Width / seen.Width, picture.Height / seen.Height);
    SKPoint centre = new(picture.Width / 2f - seen.MidX * scale, picture.Height / 2f + seen.MidY * scale);
    float width = Rectangle.StageWidth * scale, height = Rectangle.StageHeight * scale;
    return SKRect.Create(centre.X - width / 2, centre.Y - height / 2, width, height);
}

static SKRect Join(SKRect all, SKRect one) => all.IsEmpty ? one : SKRect.Union(all, one);
