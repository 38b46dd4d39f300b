// render_sound <target.ogg> <recipe.sfx>
// Renders a short effect from its recipe: see tools/README.md.

#include "Recipe.h"

#include <cstdio>
#include <exception>
#include <fstream>
#include <stdexcept>

int main(int count, char** arguments)
try
{
    if (count != 3)
    {
        std::fputs("usage: render_sound <target.ogg> <recipe.sfx>\n", stderr);
        return 2;
    }
    std::ifstream recipe(arguments[2]);
    if (!recipe)
        throw std::runtime_error("cannot read it");
    sound::WriteOgg(sound::Render(recipe), arguments[1]);
}
catch (const std::exception& error)
{
    // The count is checked before anything can throw, so arguments[2] is there when this names the
    // recipe. It names the recipe even if the failure came from writing the target.
    std::fprintf(stderr, "render_sound: %s: %s\n", arguments[2], error.what());
    return 1;
}
