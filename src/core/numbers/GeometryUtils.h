#pragma once

#include "engine/base/Math.h"

class SceneObject;

// Small calculations with numbers and vectors.
namespace GameUtils {

constexpr float kFloatEpsilon = 0.000001f, kFloatApproximateEpsilon = 0.01f, kFloatSimilarEpsilon = 0.009f;
constexpr double kDoubleEpsilon = 1e-8f;

// A difference of exactly the epsilon still counts as equal.
bool FloatEqual(float left, float right);
bool FloatApproximateEqual(float left, float right);
bool DoubleEqual(double left, double right);
bool VectorEqual(const Vector3& left, const Vector3& right);
bool VectorApproximateEqual(const Vector3& left, const Vector3& right);
bool NearlyVectorZero(const Vector3& vec);  // no coordinate reaches 0.01; negative ones never do

inline Vector3 ConvertToV3(const Vector4& v) { return {v.x, v.y, v.z}; }
inline Vector2 ConvertToV2(const Vector3& v) { return v; }
inline Vector2 ConvertToXZ(const Vector3& v) { return {v.x, v.z}; }

float DistSqVector2(const Vector3& a, const Vector3& b);   // the square of the distance, without z
int FastDistance(float dx, float dz);                      // a quick estimate in whole numbers
int FastDistance(const Vector3& src, const Vector3& dst);  // on the ground, without y

// Angles are radians, counter-clockwise from the right.
Vector3 RotationVecZ(float angle);
Vector2 Rotate(Vector2 v, float angle);
Quaternion DirToQuat(float x, float y, float addAngle = 0);  // degrees to add
Vector2 JitterDir(Vector2 dir, float range);                 // of length 1, or 0 where nothing is left

// On the curve that one control point bends.
Vector3 CalculateCubicBezierPoint(float t, const Vector3& startPos, const Vector3& controlPos, const Vector3& endPos);
float CircBoth(float a, float b, float t, float factor);  // from a to b, slow at both ends

// Of what its mesh covers in the world; the object's place when it has none.
Vector3 GetMeshCenter(const SceneObject& self);
Vector3 GetMeshTop(const SceneObject& self);

}  // namespace GameUtils
