#include "sdk/MivoAdWrapper.h"

#include "engine/device/NativeSdk.h"

static const NativeClass& Sdk() {
    static const NativeClass sdk("com.mivo.ad.wrapper.AdWrapper");
    return sdk;
}

void MivoAdWrapper::SetAdjustId(const std::string& adjustId) { Sdk().Call("setAdjustId", NativeText(adjustId)); }
