using SkiaSharp;

namespace PictureBuilder.Portraits;

/// <summary>Draws neck, shoulders and clothes.</summary>
public sealed class Wardrobe(Easel easel, Look look)
{
    private static readonly Ink Linen = "#E9E3D8";
    private static readonly Ink Gold = "#D9A441";

    private static readonly Ink Shade = "#1A0E20";

    private readonly Ink _cloth = look.Cloth;

    /// <summary>Half the width of the shoulders.</summary>
    private float Width => (look.IsWoman ? 208 : 236) + look.Head.Jaw * 0.12f;

    private float NeckWidth => look.IsWoman ? 43 : 57;

    public void PaintNeck(float x, float chin)
    {
        x -= look.Turn * 4;
        var w = NeckWidth;
        easel.Shape($"M{x - w} 360L{x + w} 360L{x + w + 6} 520Q{x} 612 {x - w - 6} 520Z", look.Skin.Dark(0.16f));
        easel.Shape(
            $"M{x - w} {chin - 60}L{x + w + 2} {chin - 60}L{x + w + 4} {chin + 42}Q{x + 10} {chin + 42} {x - w} {chin - 6}Z",
            look.Skin.Dark(0.42f).Sheer(0.75f));
    }

    public void Paint()
    {
        switch (look.Clothes)
        {
            case Clothes.Suit:
                Shoulders(_cloth);
                Lapels(Linen.Mix(look.Bright, 0.12f));
                Collar("#F0EEE8");
                Tie();
                break;
            case Clothes.Waistcoat:
                Shoulders(_cloth);
                Waistcoat();
                break;
            case Clothes.Uniform:
                Shoulders(_cloth);
                Uniform();
                break;
            case Clothes.FieldJacket:
                Shoulders(_cloth);
                FieldJacket();
                break;
            case Clothes.RollNeck:
                Shoulders(_cloth);
                RollNeck();
                break;
            case Clothes.RainCoat:
                Shoulders(_cloth);
                RainCoat();
                break;
            case Clothes.FurCollar:
                Shoulders(_cloth);
                FurCollar();
                break;
            case Clothes.Shawl:
                Shoulders(_cloth);
                Shawl();
                break;
            case Clothes.Scarf:
                Shoulders(_cloth);
                Scarf();
                break;
            case Clothes.Blouse:
                Shoulders(_cloth);
                Blouse();
                break;
            case Clothes.Robe:
                Shoulders(_cloth);
                Robe();
                break;
            case Clothes.Cardigan:
                Shoulders(_cloth);
                Cardigan();
                break;
            case Clothes.Tunic:
                Shoulders(_cloth);
                Tunic();
                break;
            case Clothes.Apron:
                Shoulders(_cloth);
                Apron();
                break;
        }

        PaintHabit();
    }

    private void Shoulders(Ink colour)
    {
        const float top = 530;
        const float slope = 46;
        var (w, n) = (Width, NeckWidth + 18);
        var body = Easel.Path(
            $"M{300 - w} 750C{300 - w} {top + 110} {300 - w * 0.86f} {top + slope + 18} {300 - w * 0.55f} "
                + $"{top + slope * 0.62f}Q{300 - n - 14} {top + 12} {300 - n} {top - 14}Q300 {top + 60} {300 + n} {top - 14}"
            + $"Q{300 + n + 14} {top + 12} {300 + w * 0.55f} {top + slope * 0.62f}C{300 + w * 0.86f} {top + slope + 18} {300 + w} "
            + $"{top + 110} {300 + w} 750Z");
        easel.Shape(body, colour);
        PaintWeave(body);
        var shade = Easel.Path($"M{300 + w * 0.3f} {top - 30}Q{300 + w * 0.5f} {top + 120} {300 + w * 0.38f} 750H600V{top - 30}Z");
        easel.Shape(Easel.Common(body, shade), Shade.Sheer(0.22f));
    }

    private void PaintWeave(SKPath body)
    {
        var thread = _cloth.Distance(look.Bright) > 0.3f ? _cloth.Mix(look.Bright, 0.45f)
            : _cloth.Brightness > 0.5f ? _cloth.Dark(0.2f)
            : _cloth.Lit(0.3f);
        var weave = new SKPath();
        switch (look.Weave)
        {
            case Weave.Stripes:
                for (var y = 560; y < 750; y += 44)
                    weave.AddPath(Easel.Path($"M40 {y}Q300 {y + 44} 560 {y}V{y + 17}Q300 {y + 61} 40 {y + 17}Z"));
                break;
            case Weave.Checks:
                for (var x = 70; x < 560; x += 46)
                    weave.AddPath(Easel.Path($"M{x} 500H{x + 7}L{x + 7 + (x - 300) * 0.1f} 750H{x + (x - 300) * 0.1f}Z"));
                easel.Shape(Easel.Common(body, weave), thread.Sheer(0.6f));
                weave = new SKPath();
                for (var y = 566; y < 750; y += 46)
                    weave.AddPath(Easel.Path($"M40 {y}H560V{y + 7}H40Z"));
                easel.Shape(Easel.Common(body, weave), thread.Sheer(0.6f));
                return;
            case Weave.Dots:
                for (var i = 0; i < 40; i++)
                {
                    var (x, y) = (70 + i % 10 * 50 + i / 10 % 2 * 25, 570 + i / 10 * 44);
                    weave.AddPath(Easel.Path($"M{x} {y - 8}L{x + 7} {y}L{x} {y + 8}L{x - 7} {y}Z"));
                }

                break;
            case Weave.Border:
                weave.AddPath(Easel.Path("M40 628Q300 672 560 628V638Q300 682 40 638ZM40 694Q300 738 560 694V704Q300 748 40 704Z"));
                for (var x = 52; x < 560; x += 34)
                {
                    var y = 658 + 21 * (1 - (x - 300) * (x - 300) / 67600f);
                    weave.AddPath(Easel.Path($"M{x} {y + 8}L{x + 15} {y - 15}L{x + 30} {y + 8}L{x + 15} {y + 28}Z"));
                }

                break;
            default:
                return;
        }

        easel.Shape(Easel.Common(body, weave), thread);
    }

    /// <summary>What a person wears over the heart.</summary>
    private void PaintHabit()
    {
        var x = look.IsThingOnLeft ? 388 : 206;
        if (look.Habit == Habit.Kerchief)
        {
            easel.Shape($"M{x - 24} 650L{x - 15} 620L{x - 2} 640L{x + 8} 616L{x + 24} 650Z", look.Bright.Lit(0.3f));
            easel.Line($"M{x - 28} 652H{x + 28}", _cloth.Dark(0.4f), 5);
        }
        else if (look.Habit == Habit.Brooch)
            easel.At(x, 628, 12, 1, () =>
            {
                easel.Ball(0, 0, 19, 19, Gold);
                easel.Ball(0, 0, 11, 11, look.Bright);
            });
    }

    private void Lapels(Ink shirt)
    {
        easel.Shape("M236 520L300 712L364 520Q300 576 236 520Z", shirt);
        easel.Shape("M230 510L198 560L216 616L202 628L300 748V712Z", _cloth.Lit(0.1f));
        easel.Shape("M370 510L402 560L384 616L398 628L300 748V712Z", _cloth.Dark(0.3f));
    }

    private void Collar(Ink colour)
    {
        easel.Shape("M234 508L296 582L258 608L218 534Z", colour);
        easel.Shape("M366 508L304 582L342 608L382 534Z", colour.Dark(0.14f));
    }

    private void Tie()
    {
        if (look.IsWoman)
        {
            Beads(8, 250, 574, 350, 574, 44);
            return;
        }

        easel.Shape("M286 572H314L308 596H292Z", look.Bright.Dark(0.1f));
        easel.Form("M292 596H308L324 692L300 720L276 692Z", look.Bright, 0.5f);
    }

    private void Waistcoat()
    {
        easel.Shape("M214 530L300 690L386 530Z", Linen);
        easel.Line("M300 690V750", _cloth.Dark(0.4f), 4);
        var vest = look.Bright.Mix(_cloth, 0.4f);
        easel.Shape("M240 560L300 664L360 560L392 600L376 750H224L208 600Z", vest);
        easel.Shape("M300 664L360 560L392 600L376 750H300Z", vest.Dark(0.25f));
        foreach (var y in new[] { 686, 722 })
            easel.Oval(300, y, 6, 6, "#E4C27A");
        Collar("#F2EFE8");
        easel.Form("M300 556L250 528Q242 560 252 588Z", look.Bright);
        easel.Form("M300 556L350 528Q358 560 348 588Z", look.Bright.Dark(0.24f));
        easel.Flat(287, 542, 26, 28, look.Bright.Lit(0.12f), 7);
    }

    private void Uniform()
    {
        easel.Shape("M232 508Q300 560 368 508L382 556L300 594L218 556Z", _cloth.Dark(0.25f));
        easel.Shape("M230 540L256 556L248 568L224 552ZM370 540L344 556L352 568L376 552Z", Gold);
        easel.Line("M300 594V750", _cloth.Dark(0.4f), 4);
        foreach (var y in new[] { 626, 672, 718 })
            easel.Ball(320, y, 7.5f, 7.5f, Gold);
        foreach (var side in new[] { -1, 1 })
            easel.Shape(
                $"M{300 + side * 150} 562Q{300 + side * 214} 568 {300 + side * 236} 624L{300 + side * 196} 620Q{300 + side * 178} 590 "
                    + $"{300 + side * 144} 586Z",
                side < 0 ? Gold : Gold.Dark(0.25f));
        if (look.IsThingOnLeft)
            Ribbons(366);
        else
            Ribbons(156);
    }

    private void Ribbons(float x)
    {
        Ink[] colours = ["#9C4A40", "#3C6E8F", "#D9A441", "#5E7F4A", "#E3DCCB", "#6A4A7A"];
        var first = (int)(look.Age * 100);
        for (var i = 0; i < 6; i++)
            easel.Flat(x + i % 3 * 27, 644 + i / 3 * 17, 25, 14, colours[(first + i * 5) % colours.Length], 2);
    }

    private void FieldJacket()
    {
        easel.Shape("M240 516Q300 640 360 516Q300 574 240 516Z", look.Bright.Mix(_cloth, 0.3f));
        easel.Shape("M234 506L300 628L262 644L206 548Z", _cloth.Lit(0.1f));
        easel.Shape("M366 506L300 628L338 644L394 548Z", _cloth.Dark(0.28f));
        easel.Line("M300 628V750", _cloth.Dark(0.4f), 5);
        foreach (var x in new[] { 172, 344 })
        {
            easel.Flat(x, 660, 84, 80, _cloth.Dark(x > 300 ? 0.3f : 0.1f), 6);
            easel.Shape($"M{x - 3} 656H{x + 87}V680L{x + 42} 694L{x - 3} 680Z", _cloth.Dark(x > 300 ? 0.18f : 0.02f));
            easel.Oval(x + 42, 680, 5, 5, Gold);
        }
    }

    private void RollNeck()
    {
        var neck = look.Bright.Mix(_cloth, 0.55f);
        easel.Form("M224 470Q300 516 376 470L386 566Q300 616 214 566Z", neck, 0.3f);
        easel.Line("M225 500Q300 548 375 500M220 532Q300 580 380 532", neck.Dark(0.22f), 4);
    }

    private void RainCoat()
    {
        easel.Shape("M206 500Q188 560 232 606L300 640L368 606Q412 560 394 500Q300 600 206 500Z", _cloth.Lit(0.15f));
        easel.Shape("M300 640L368 606Q412 560 394 500Q350 560 300 566Z", _cloth.Dark(0.2f));
        easel.Line("M300 640V750", _cloth.Dark(0.4f), 5);
        foreach (var y in new[] { 664, 712 })
            easel.Flat(282, y, 36, 14, "#4A3A28", 6);
    }

    private void FurCollar()
    {
        var fur = look.HairColour.Brightness > 0.5f ? (Ink)"#7A604C" : "#CDB79C";
        var edge = new List<(float, float)>();
        for (var i = 0; i <= 24; i++)
        {
            var angle = MathF.PI * (1.12f - 1.24f * i / 24);
            edge.Add((300 + MathF.Cos(angle) * (122 + 9 * (i % 2)), 512 + MathF.Sin(angle) * (94 + 9 * (i % 2))));
        }

        for (var i = 24; i >= 0; i -= 4)
        {
            var angle = MathF.PI * (1.12f - 1.24f * i / 24);
            edge.Add((300 + MathF.Cos(angle) * 66, 508 + MathF.Sin(angle) * 40));
        }

        easel.Shape("M300 590L330 750H270Z", _cloth.Dark(0.3f));
        var collar = Easel.Smooth([.. edge]);
        easel.Shape(collar, fur);
        easel.Shape(Easel.Common(collar, Easel.Path("M330 480H480V700H290Z")), fur.Dark(0.22f));
    }

    private void Shawl()
    {
        var shawl = look.Bright;
        easel.Shape("M234 510Q300 640 366 510Q300 580 234 510Z", look.Skin.Dark(0.12f));
        easel.Shape(
            "M372 512C450 540 500 580 520 750L300 750C250 700 170 640 104 640C122 580 180 556 226 536C300 640 380 600 372 512Z", shawl);
        easel.Shape("M420 556C480 590 508 640 520 750L400 750C440 690 446 620 420 556Z", shawl.Dark(0.24f));
        easel.Line("M376 514C392 612 296 656 218 542", shawl.Lit(0.45f), 11);
        easel.Line("M420 560Q400 660 330 750M470 600Q460 680 420 750M180 612Q240 640 280 690", shawl.Dark(0.26f), 5);
    }

    private void Scarf()
    {
        var scarf = look.Bright;
        var round = Easel.Path("M206 506Q300 470 394 506Q424 560 380 592Q300 626 220 592Q176 560 206 506Z");
        var end = look.IsThingOnLeft ? 0 : 1;
        easel.At(end * 600, 0, 0, end == 0 ? 1 : -1, 1, () =>
        {
            easel.Form("M340 598L420 578L446 750H356Z", scarf.Dark(0.1f), 0.3f);
            for (var i = 0; i < 3; i++)
                easel.Line($"M{360 + i * 3} {644 + i * 34}L{428 + i * 6} {632 + i * 34}", scarf.Lit(0.6f), 6);
        });
        easel.Form(round, scarf, 0.3f);
        easel.Line("M204 540Q300 584 398 540M214 566Q300 608 388 566", scarf.Lit(0.6f), 6);
    }

    private void Blouse()
    {
        easel.Shape("M222 520Q286 660 378 520Q300 588 222 520Z", look.Skin.Dark(0.1f));
        easel.Shape("M214 512Q300 690 386 512L398 524Q300 730 202 524Z", _cloth.Lit(0.4f));
        easel.Shape("M300 608Q356 590 386 512L398 524Q366 626 300 634Z", _cloth.Lit(0.4f).Dark(0.18f));
        Beads(7, 246, 546, 354, 546, 66);
    }

    private void Robe()
    {
        var trim = look.Bright.Lit(0.2f);
        easel.Line(
            "M170 640Q180 700 176 750M246 620Q252 690 250 750M354 620Q348 690 350 750M430 640Q420 700 424 750", _cloth.Dark(0.24f), 6);
        easel.Form("M228 512Q244 640 262 750H196Q188 620 196 534Z", trim, 0.2f);
        easel.Form("M372 512Q356 640 338 750H404Q412 620 404 534Z", trim.Dark(0.16f), 0.2f);
        easel.Shape("M228 512Q300 570 372 512L360 590Q300 616 240 590Z", _cloth.Lit(0.14f));
        easel.Line("M246 590Q300 612 354 590", _cloth.Dark(0.3f), 4);
    }

    private void Cardigan()
    {
        easel.Shape("M232 512Q300 690 368 512Q300 580 232 512Z", look.Bright.Lit(0.3f));
        easel.Shape("M230 506L300 700L286 750L190 548Z", _cloth.Lit(0.12f));
        easel.Shape("M370 506L300 700L314 750L410 548Z", _cloth.Dark(0.3f));
        easel.Line("M212 560L276 700M388 560L324 700", _cloth.Dark(0.24f), 4);
    }

    private void Tunic()
    {
        easel.Shape("M238 506Q300 552 362 506L370 548Q300 588 230 548Z", look.Bright);
        easel.Shape("M326 540Q348 530 362 506L370 548Q350 562 330 566Z", look.Bright.Dark(0.26f));
        easel.Form("M278 566Q300 574 322 566V750H278Z", look.Bright.Mix(_cloth, 0.35f), 0.3f);
        foreach (var y in new[] { 600, 640, 680, 720 })
            easel.Oval(300, y, 5.5f, 5.5f, look.Bright.Lit(0.5f));
    }

    private void Apron()
    {
        easel.Shape("M236 514Q300 610 364 514Q300 574 236 514Z", look.Skin.Dark(0.14f));
        Collar(_cloth.Lit(0.18f));
        var apron = look.Bright;
        easel.Form("M214 640H386L404 750H196Z", apron, 0.14f);
        easel.Line("M222 644Q214 580 232 544M378 644Q386 580 368 544", apron.Dark(0.12f), 13);
        easel.Line("M250 690H350", apron.Dark(0.3f), 5);
    }

    private void Beads(int count, float fromX, float fromY, float toX, float toY, float sag)
    {
        var colour = look.Bright.Lit(0.25f);
        for (var i = 0; i < count; i++)
        {
            var share = i / (count - 1f);
            easel.Ball(fromX + (toX - fromX) * share, fromY + (toY - fromY) * share + MathF.Sin(share * MathF.PI) * sag, 8, 8, colour);
        }
    }
}
