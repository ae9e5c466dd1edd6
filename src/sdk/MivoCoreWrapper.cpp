#include "sdk/MivoCoreWrapper.h"

#include "engine/device/NativeSdk.h"

static const NativeClass& Sdk() {
    static const NativeClass sdk("com.mivo.core.wrapper.CoreWrapper");
    return sdk;
}

void MivoCoreWrapper::SetGotUserConsentWithUrl(const std::string& url) {
    Sdk().Call("setGotUserConsentWithUrl", NativeText(url));
}
