#include "engine/draw/Gpu.h"

#include "engine/draw/DrawList.h"

bool Gpu::Submit(const DrawList&) { return false; }
Pixels Gpu::Read(const Texture&, int, int, int, int) { return {}; }
void Gpu::Forget(const Texture&) {}
