/*
 * Tweens for moving transforms: straight in the plane, along Bezier curves, or after an element
 * that moves itself. The straight moves keep the depth, while the curves also follow the z of
 * their points.
 */
#include "match3/view/recipes/NEraseTweenExtension.h"

#include "match3/view/elements/NEraseElementView.h"

using NEraseTweenExtension::Space;

Tween NEraseTweenExtension::DOLocalMove(Transform& tr, Vector2 endValue, float duration) {
    return Tween(tr).MoveTo({endValue.x, endValue.y, tr.LocalPosition().z}, duration);
}

Tween NEraseTweenExtension::DOMove(Transform& tr, Vector2 endValue, float duration) {
    return Tween(tr).MoveToWorld({endValue.x, endValue.y, tr.Position().z}, duration);
}

template <class Point>
static Tween Fly(Transform& tr, float duration, Space space, Point pointAt) {
    // The start is read when the tween is built, so a move between building and playing is not
    // taken into account.
    const Vector3 from = space == Space::Self ? tr.LocalPosition() : tr.Position();
    return Tween(tr).Run(duration, Bind(&tr, [&tr, space, from, pointAt](float t) {
                             const Vector3 at = pointAt(from, t);
                             space == Space::Self ? tr.SetLocalPosition(at) : tr.SetPosition(at);
                         }));
}

Tween NEraseTweenExtension::DoBezier(Transform& tr, Vector3 control, Vector3 end, float duration, Space space) {
    return Fly(tr, duration, space, [control, end](const Vector3& from, float t) {
        const float u = 1 - t;
        // Halfway the weights are 1/4, 1/2 and 1/4: from 0 to 10 with the control at 20, the point
        // is at 12.5.
        return from * (u * u) + control * (2 * t * u) + end * (t * t);
    });
}

Tween NEraseTweenExtension::DoBezier(Transform& tr, Vector3 control1, Vector3 control2, Vector3 end, float duration,
                                     Space space) {
    return Fly(tr, duration, space, [control1, control2, end](const Vector3& from, float t) {
        const float u = 1 - t;
        return from * (u * u * u) + control1 * (3 * t * u * u) + control2 * (3 * t * t * u) + end * (t * t * t);
    });
}

Tween NEraseTweenExtension::DoElementChase(Transform& tr, NEraseElement& target, float duration) {
    const Vector3 from = tr.LocalPosition();
    return Tween(tr).Run(duration, Bind(&tr, [&tr, &target, from, isLost = false](float t) mutable {
                             // Once the target has lost its cell or view, the chaser stays where
                             // it is for good, even if a view returns. Both positions are local,
                             // so the two need the same parent space.
                             isLost |= !target.currentCell || !target.view;
                             if (!isLost) tr.SetLocalPosition(Lerp(from, target.view->transform().LocalPosition(), t));
                         }));
}
