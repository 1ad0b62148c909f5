#include "engine/widgets/input.hpp"

// The button that sends a form: off until all inputs beside it are filled; the Enter key presses it.
//   <input name="id"/> <input name="email"/> <button name="ok" class="FormButton" .../>
class FormButton final : public Component {
  public:
    void created() override {
        object()->get<ButtonState>()->enter = true;
        for (auto &o : object()->parent()->children())
            if (auto *input = o->get<InputState>())
                input->changes.push_back({this, &FormButton::Check});
        Check();
    }

  private:
    void Check() {
        Button(object()).set_enabled(std::ranges::none_of(object()->parent()->children(), [](auto &o) {
            auto *input = o->template get<InputState>();
            return input && input->text().empty();
        }));
    }
};
COMPONENT(FormButton);
