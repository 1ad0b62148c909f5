#pragma once
#include "engine/device/options.hpp"
#include "engine/scene/stage.hpp"

// The program: window, stage and clock, from the first frame to the last.
class App {
  public:
    explicit App(const Options &);
    ~App();
    int run(std::string first_scene); // the process's exit code
    void end(int code = 0);           // after this frame
    bool ending() const { return over; }
    void stay() { over = false; }     // takes back what end() said in this frame
    void type(std::string_view text); // as if from the keyboard

    const Options &options;
    Window window;
    Stage stage;

    // Called before each frame, e.g. to let the stand-in servers work on the same clock.
    std::vector<std::function<void(double now)>> before_frame;
    // True while something is under way that the next frame of a driven run has to wait for.
    std::vector<std::function<bool()>> busy;

  private:
    int code = 0;
    bool over = false, paused = false;
    void take_events();
};
App &app();
