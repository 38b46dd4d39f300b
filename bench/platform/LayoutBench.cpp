#include "platform/draw/Canvas.h"
#include "platform/scene/World.h"
#include "platform/ui/Label.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Picture.h"

#include <benchmark/benchmark.h>

using namespace platform;

namespace
{
// 100 rows of 6 parts, in a column as wide as the screen. Each round the text of one row grows and
// shrinks, and everything is asked for its place.
void RowsFollowATextsLength(benchmark::State& state)
{
    World world;
    Object& canvas = Object::Create("canvas");
    canvas.Add<Canvas>();
    UiRect& column = UiRect::On(Object::Create("column", &canvas));
    column.GetObject().Add<VerticalGroup>();
    std::vector<Object*> all;
    Label* text = nullptr;
    for (int i = 0; i < 100; ++i)
    {
        Object& row = Object::Create("row", &column.GetObject());
        row.Add<HorizontalGroup>();
        for (int part = 0; part < 5; ++part)
        {
            Object& picture = *all.emplace_back(&Object::Create("picture", &row));
            picture.Add<Picture>().GetRect().SetSize({50, 50});
        }
        text = &all.emplace_back(&Object::Create("label", &row))->Add<Label>();
        text->text = "A text";
    }
    const auto readAll = [&all]
    {
        for (const Object* object : all)
            benchmark::DoNotOptimize(object->World());
    };
    readAll();
    for (auto _ : state)
    {
        text->text = "A longer text";
        readAll();
        text->text = "A text";
        readAll();
    }
}
BENCHMARK(RowsFollowATextsLength)->Unit(benchmark::kMicrosecond);
}
