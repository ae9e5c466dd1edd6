#pragma once

#include <any>
#include <functional>
#include <string>

#include "engine/base/Enum.h"
#include "engine/base/Object.h"

class Text;

// A number that rolls to its new value on a label, faster and faster. Its owner calls Update each frame.
class NumberAnim {
public:
    NESTED_ENUM(IncType, NONE = -1, VALUE, VALUEwithMAX, TIME)
    NESTED_ENUM(IncMode, EXP, NORMAL)
    using Receiver = std::function<void(const std::any& parameter)>;

    NumberAnim(IncType type, std::string format, double min, double max, double current) {
        Init(type, std::move(format), min, max, current);
    }
    void Init(IncType type, std::string format, double min, double max, double current);  // also ends a roll

    void AddUIText(Ref<Text> label);
    void SetReceiver(Receiver callback, std::any parameter = {});  // called on arrival
    void SetSpeed(float newSpeed) { speed = newSpeed; }            // NORMAL: units per second
    void SetIncMode(IncMode newMode) { mode = newMode; }
    void TypeSet(IncType newType) { type = newType; }
    void MaxSet(double value) { max = value; }

    void ChangeTo(double newTarget);  // within the range; a roll that is under way keeps its speed
    void ChangeDelta(double delta) { ChangeTo(target + delta); }
    void Update();
    void End();  // arrives at once

    IncType Type() const { return type; }
    bool InChange() const { return isInChange; }
    double Current() const { return current; }
    double Min() const { return min; }
    double Max() const { return max; }
    double Target() const { return target; }
    float Ratio() const { return static_cast<float>((current - min) / (max - min)); }
    float TargetRatio() const { return static_cast<float>((target - min) / (max - min)); }

    std::string ToString() const;  // as the label shows it

private:
    std::string Number(double value) const;

    bool isInChange = false;
    float age = 0;        // of this roll, in seconds times speed
    float increment = 1;  // what the last frame added
    double min = 0, max = 0, current = 0, target = 0;
    IncType type = IncType::NONE;
    IncMode mode = IncMode::EXP;
    float speed = 6;
    std::string format;  // such as "###,###"
    Receiver receiver;
    std::any parameter;
    Ref<Text> text;
};
