import { calls } from '#platform/core/remote/calls';

/** Calls of the entities in a scene that don't fight. */
export const spriteCalls = [
  calls('Sprite', {
    abstract: true,
    client: {
      /** Shows the entity in the scene. */
      enterScene: 'sceneEid: int48',
      /** Hides the entity. Not necessary before `removeEntity`. */
      leaveScene: '',
      /**
       * Places the entity at this position at once, in pixels of the map. `x` is the position along the road, `y` the
       * one across it. `z` is the height: 0 on the ground, negative in the air. `right` is true if the entity looks to
       * the right.
       */
      onLocation: 'x: int, y: int, z: int, right: bool',
    },
  }),
  calls('Bullet', { base: 'Sprite', first: 1075 }),
  calls('CNode', { base: 'Sprite', first: 1112 }),
  calls('Npc', { base: 'Sprite', first: 1435 }),
  calls('Agent', {
    base: 'Sprite',
    first: 1032,
    client: {
      closeScene: 'sceneEid: int48',
      /** Places the agent in the scene. The player's client then loads and shows the scene. Does the same as `enterScene`. */
      openScene: 'sceneEid: int48',
    },
  }),
] as const;
