#pragma once

#include <any>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>

#include "core/records/OrderedMap.h"
#include "engine/base/Enum.h"
#include "engine/base/Log.h"
#include "engine/device/StackTrace.h"

// One state of a machine, under its key.
template <class T>
class StateBase {
public:
    virtual ~StateBase() = default;
    const T& Type() const { return stateType; }

    virtual void OnStateEnter(const std::any& args) = 0;  // args: whatever the caller passed on
    virtual void OnStateUpdate() = 0;                     // each frame while it is current
    virtual void OnStateExit() = 0;
    virtual std::string ToString() const { return ReadableName(typeid(*this).name()); }  // in Dump

protected:
    explicit StateBase(T stateType) : stateType(std::move(stateType)) {}

private:
    const T stateType;
};

// States by key, and what leads from one to the next: a command, which is a member of an enumeration. A machine
// fills both in InitStates and InitTransitions, and is made with Create:
//
//     const auto line = PackLine::Create<PackLine>(packId);
//     line->SetDefaultState(1);
//     line->Advance(PackageLineAction::Buy);
//
// A transition to a key without a state ends the machine until the next SetDefaultState.
template <class TState, class TCommand>
class StateMachine {
public:
    using State = StateBase<TState>;

    template <class Machine, class... Arguments>
    static std::unique_ptr<Machine> Create(Arguments&&... arguments) {
        auto machine = std::make_unique<Machine>(std::forward<Arguments>(arguments)...);
        StateMachine& base = *machine;
        base.InitStates();
        base.InitTransitions();
        return machine;
    }
    virtual ~StateMachine() = default;

    void AddState(std::shared_ptr<State> state) {
        if (states.Has(state->Type()))
            LogError("[StateMachine]State:{0} is aready added", Text(state->Type()));
        else
            states[state->Type()] = std::move(state);
    }
    void RemoveState(const std::shared_ptr<State>& state) {  // transitions from and to it stay
        if (!states.Remove(state->Type())) LogError("[StateMachine]State:{0} is not exist", Text(state->Type()));
    }
    void AddStateTransition(const TState& fromState, TCommand transCommand, const TState& toState) {
        if (!transitions[fromState].Add(transCommand, toState))
            LogError(
                "[StateMachine] Already have transitions for state:{0} with command:{1} to state:{2} -- in "
                "transitionList",
                Text(fromState), ToText(transCommand), Text(toState));
    }
    void RemoveStateTransition(const TState& fromState, TCommand transCommand) {
        if (!transitions[fromState].Remove(transCommand))
            LogError("[StateMachine] Transitions for state:{0} with command:{1}", Text(fromState),
                     ToText(transCommand));
    }

    // Enters the state; the one that was current before is not left first. False when there is no such state.
    bool SetDefaultState(const TState& stateType, const std::any& args = {}) {
        currentState = states.Get(stateType);
        if (!currentState) {
            LogError("[StateMachine] Can't find default state:{0}", Text(stateType));
            return false;
        }
        currentState->OnStateEnter(args);
        LogInfo("[StateMachine] Set Default State {0}", Text(stateType));
        return true;
    }

    // Where the command leads from the current state: nothing at the machine's end. Throws for a command that
    // the state does not know.
    std::shared_ptr<State> GetNext(TCommand transCommand) const {
        if (!currentState) throw std::logic_error("[StateMachine] there is no current state");
        const auto from = transitions.Find(currentState->Type());
        const auto to = from ? from->Find(transCommand) : Found<const TState>();
        if (!to)
            throw std::logic_error("[StateMachine] Invalid transition: " + Text(currentState->Type()) + " -> " +
                                   ToText(transCommand));
        return states.Get(*to);
    }

    void Advance(TCommand transCommand, const std::any& args = {}) {
        if (!currentState) {
            LogError("[StateMachine] CurrentState is null,can't move to next state!");
            return;
        }
        const auto left = currentState;
        left->OnStateExit();
        prevState = left;
        const auto next = currentState = GetNext(transCommand);
        if (!next) {
            LogInfo("[StateMachine] State {0} --{1}--> End", Text(left->Type()), ToText(transCommand));
            return;
        }
        next->OnStateEnter(args);  // it may go on to another state at once
        LogInfo("[StateMachine] State {0} --{2}--> state {1}", Text(left->Type()), Text(next->Type()),
                ToText(transCommand));
    }

    void Update() {
        if (const auto state = currentState) state->OnStateUpdate();
    }

    // The states that can be reached from the current one, as a tree; loops are shown down to a depth of 9.
    std::string Dump() const {
        std::string text = "\n";
        if (currentState)
            Print(text, *currentState, "", 0);
        else
            text += "empty";
        return text;
    }

    const std::shared_ptr<State>& CurrentState() const { return currentState; }
    const std::shared_ptr<State>& PrevState() const { return prevState; }  // before the last Advance

protected:
    virtual void InitStates() = 0;
    virtual void InitTransitions() = 0;

private:
    static std::string Text(const TState& key) {
        if constexpr (std::is_enum_v<TState>)
            return ToText(key);
        else
            return FormatArgument(key).text;
    }

    void Print(std::string& text, const State& state, const std::string& command, int depth) const {
        if (depth >= 10) return;
        text += std::string(depth, '-') + (command.empty() ? "" : command + "->") + state.ToString() + "\n";
        const auto from = transitions.Find(state.Type());
        if (!from) return;
        for (const auto& [next, target] : *from) {
            if (const auto found = states.Get(target))
                Print(text, *found, ToText(next), depth + 1);
            else
                LogError("state:{0}-depth:{1}-from:{2}-cmd:{3}", Text(target), depth, Text(state.Type()), ToText(next));
        }
    }

    OrderedMap<TState, OrderedMap<TCommand, TState>> transitions;  // from, command, to
    OrderedMap<TState, std::shared_ptr<State>> states;
    std::shared_ptr<State> currentState, prevState;
};
