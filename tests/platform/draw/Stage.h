#pragma once

#include "platform/draw/Camera.h"
#include "platform/draw/Painter.h"
#include "platform/draw/output/Screen.h"
#include "platform/draw/output/Window.h"
#include "platform/draw/pictures/Image.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

#include <ostream>

namespace platform
{
inline void PrintTo(const Color& c, std::ostream* out)
{
    *out << "(" << c.r << " " << c.g << " " << c.b << " " << c.a << ")";
}
}

constexpr platform::Color RED{1, 0, 0, 1};
constexpr platform::Color GREEN{0, 1, 0, 1};
constexpr platform::Color BLUE{0, 0, 1, 1};
constexpr platform::Color WHITE{1, 1, 1, 1};
constexpr platform::Color BLACK{0, 0, 0, 1};
constexpr platform::Color GRAY{0.5f, 0.5f, 0.5f, 1};

// A box of plain colour around its object.
class Box : public platform::Renderer
{
public:
    explicit Box(const platform::Color& color, float side = 100) : _side(side)
    {
        SetColor(color);
        SetOrder(0);
    }
    void Draw(platform::Painter& painter) override
    {
        painter.DrawBox(platform::Rect::Around({}, {_side, _side}));
    }

private:
    float _side;
};

// Draws whatever a test wants to see.
class Sketch : public platform::Renderer
{
public:
    explicit Sketch(std::function<void(platform::Painter&)> draw) : _draw(std::move(draw)) {}
    void Draw(platform::Painter& painter) override { _draw(painter); }

private:
    std::function<void(platform::Painter&)> _draw;
};

// A window that nobody sees, as large as the design's screen, with one camera on it. All tests
// share it, because opening one takes its time.
class Stage : public testing::Test
{
protected:
    Stage()
    {
        if (window)
            window->Resize(720, 1280);
        else
            OpenWindow();
        platform::Object& object = platform::Object::Create("camera");
        object.SetPosition({360, 640});
        camera = &object.Add<platform::Camera>();
    }

    static void OpenWindow()
    {
        window.reset();
        window = std::make_unique<platform::Window>(platform::Window::Options{"test", 720, 1280});
    }

    // Shows the world as it is now; At then tells the colour at a place of it.
    void Look() { picture = platform::Screen::Capture(); }
    platform::Color At(platform::Vec2 place) const { return At(picture, camera->ToScreen(place)); }
    static platform::Color At(const platform::Image& image, platform::Vec2 pixel)
    {
        const uint8_t* p = image.At(static_cast<int>(pixel.x), image.height - 1 - static_cast<int>(pixel.y));
        // Rounded, so that blended colours can be compared.
        const auto part = [](int value) { return std::round(static_cast<float>(value) / 25.5f) / 10; };
        return {part(p[0]), part(p[1]), part(p[2]), part(p[3])};
    }

    static inline std::unique_ptr<platform::Window> window;
    platform::World world;
    platform::Camera* camera = nullptr;
    platform::Image picture;
};
