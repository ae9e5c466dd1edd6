#pragma once

// Components that must go on when one of their handlers fails derive from it.
class HandlerOwner {
public:
    virtual ~HandlerOwner() = default;
    virtual void OnHandlerFailed() = 0;  // the error has been logged
};
