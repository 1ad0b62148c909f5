/*
 * Fills a grid with rows cloned from a template, then lets buttons and a slider drive a figure and
 * the music. Each number becomes a row's name and text, and the grid is laid out once all rows are
 * in it.
 */
#include "engine/device/sound.hpp"
#include "engine/motion/figure.hpp"
#include "engine/widgets/grid.hpp"
#include "engine/widgets/scroll_bar.hpp"

// A page of the gallery: what moves and sounds.
class GalleryMotion final : public Component {
  public:
    void started() override {
        for (int id : {900, 12, 7, 100, 35, 8, 71, 6, 55, 1000, 77, 3}) {
            Object &row = line.clone(*grid.object(), std::to_string(id));
            row.size = {180, 80};
            Label(row.find("text")).set_text(row.name);
        }
        grid.lay_out();
    }

  private:
    Figure mascot{this, "stage/mascot"};
    Button wave{this, "wave", &GalleryMotion::Wave};
    Grid grid{this, "rows/content"};
    Template line{this, "row"};
    Toggle play{this, "music", &GalleryMotion::Play};
    ScrollBar loud{this, "loud", {this, &GalleryMotion::Loud}};
    SoundPlayer music;

    void Play() {
        music.set_clip("hub");
        if (play.value())
            music.play(true);
        // The slider's present value goes to the player at once, without waiting for the slider to
        // move.
        Loud();
    }
    void Loud() { music.set_volume(loud.value()); }
    void Wave() { mascot.play("idle2", false, 1); }
};
COMPONENT(GalleryMotion);
