/*
 * Takes an object of each eligible class from the pool, alters it, returns it and takes it again,
 * then compares its looks with those of the first use. Listeners, frame handlers and tweens from
 * the first use must be gone too. The classes are collected while this module loads, so the import
 * of the whole game has to register them before that.
 */
import { Container, Graphics } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import type { DisplayObject } from '#platform/engine/displayed';
import { ColorMatrix } from '#platform/engine/filters';
import { Tween } from '#platform/engine/tween/Tween';
import { UIViewBase } from '#platform/views/UIViewBase';
import '#sandbox/wholeGame';
import { BaseMapView } from '#scene/map/BaseMapView';

/**
 * Classes whose objects `ObjectPool` can provide. Excludes windows, maps, and classes with their own
 * `visible` property.
 */
const kinds = classes.registered
  .map(name => classes.find<new () => DisplayObject>(name)!)
  .filter(
    ({ prototype: kind, length }) => kind instanceof Container && !length && !Object.hasOwn(kind, 'visible'),
  )
  .filter(({ prototype: kind }) => !(kind instanceof UIViewBase || kind instanceof BaseMapView));

/**
 * Reduces the mask to a flag and the filters to a count, so that two snapshots can be compared by
 * value.
 */
const look = ({ x, y, scale, pivot, rotation, alpha, visible, tint, mask, filters }: DisplayObject) => ({
  place: [x, y, scale.x, scale.y, pivot.x, pivot.y, rotation],
  colours: [alpha, visible, tint, !!mask, filters?.length ?? 0],
});

test('ObjectPool returns objects in their initial state, even if they were changed during their last use', () => {
  // With an empty list, the loop would check nothing and the test would still pass.
  expect(kinds.length).toBeGreaterThan(100);
  for (const kind of kinds) {
    const stranger = vi.fn();
    const object = ObjectPool.pop(kind);
    const first = look(object);
    object.position.set(30, 584);
    // `Object.assign` runs the setters of the object, as normal assignments would.
    Object.assign(object, { scaleX: -2, scaleY: 3, anchorX: 5, anchorY: 7, rotation: 90 });
    Object.assign(object, { alpha: 0.2, visible: false, tint: 0xff0000 });
    Object.assign(object, { mask: new Graphics(), filters: [new ColorMatrix()] });
    object.addListener('strange', stranger);
    object.addOnceListener('stranger', stranger, {});
    FrameEventCenter.addEventHandler(object, 'hit', stranger);
    Tween.on(object).to({ x: 100 }, 1000);
    ObjectPool.push(object);

    // A new object would pass the checks below without any reset, so this must be the same one.
    expect(ObjectPool.pop(kind)).toBe(object);
    for (const event of ['strange', 'stranger']) object.dispatch(event);
    FrameEventCenter.executeHandler(object, 'hit');
    // The class name is on both sides only so that a failure shows which class caused it.
    expect([classes.nameOf(object), look(object)]).toEqual([classes.nameOf(object), first]);
    expect([Tween.count, stranger.mock.calls.length]).toEqual([0, 0]);
  }
});
