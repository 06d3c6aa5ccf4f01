/*
 * Opens a display that draws through OpenGL ES without a window. The EGL context is made current
 * on the constructing thread before the device is built, and GL calls need it there afterwards.
 * Showing, events and text input do nothing.
 */
#include "engine/error.h"
#include "engine/graphics/display.h"
#include "engine/graphics/gl/gl_graphics.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>

#include <optional>

namespace engine {
namespace {

/// An OpenGL context without a window.
class EglContext {
public:
    EglContext()
    {
        // This extension function has to be looked up at run time. If it is not found, `display`
        // stays EGL_NO_DISPLAY and eglInitialize fails below.
        const auto getDisplay =
            reinterpret_cast<PFNEGLGETPLATFORMDISPLAYEXTPROC>(eglGetProcAddress("eglGetPlatformDisplayEXT"));
        if (getDisplay) display = getDisplay(EGL_PLATFORM_SURFACELESS_MESA, nullptr, nullptr);
        // A surface type of 0 replaces EGL's default, which would demand configurations that can
        // draw to windows.
        constexpr EGLint wanted[] = {EGL_SURFACE_TYPE, 0, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
        constexpr EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
        EGLConfig config = nullptr;
        EGLint count = 0;
        if (eglInitialize(display, nullptr, nullptr) && eglBindAPI(EGL_OPENGL_ES_API) &&
            eglChooseConfig(display, wanted, &config, 1, &count) && count == 1)
            context = eglCreateContext(display, config, EGL_NO_CONTEXT, version);
        // Making "no context" current can succeed too, so the context is checked as well.
        if (eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context) && context != EGL_NO_CONTEXT) return;
        // The destructor does not run when a constructor throws, so the cleanup is called by hand.
        Close();
        throw Error(ErrorKind::None, "this machine can't draw: no OpenGL ES 3");
    }
    ~EglContext() { Close(); }
    EglContext(const EglContext&) = delete;

private:
    void Close()
    {
        if (display == EGL_NO_DISPLAY) return;
        // The context is released first, because EGL puts off destroying one that is still
        // current.
        eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        if (context != EGL_NO_CONTEXT) eglDestroyContext(display, context);
    }
    EGLDisplay display = EGL_NO_DISPLAY;
    EGLContext context = EGL_NO_CONTEXT;
};

class PictureDisplay final : public Display {
public:
    PictureDisplay(int width, int height) : device(width, height) {}
    Graphics& Device() override { return device; }
    std::vector<RawEvent> Events() override { return {}; }
    void Show() override {}
    void BeginText(const Rect&) override {}
    void EndText() override {}
    bool KeyboardVisible() const override { return false; }

private:
    // Must stand before `device`: members are built in this order and destroyed in reverse, so the
    // context exists for the device's whole life.
    EglContext context;
    GlGraphics device;
};

} // namespace

std::unique_ptr<Display> OpenPicture(int width, int height) { return std::make_unique<PictureDisplay>(width, height); }

} // namespace engine
