#pragma once
#include "engine/widgets/input.hpp"

// The line under an input: its hint, or why the input was refused, until its text changes.
//   <input name="id" place="40 88 720 66"><include file="field-note" name="note" words="$M_EXPLANATION_ID"/></input>
class FieldNote final : public Component {
  public:
    void Refuse(const std::string &why);
    void created() override;
    void disabled() override { ShowHint(); }

  private:
    Label line{this, ""};
    std::string hint;
    Color hint_color;
    void ShowHint();
};
