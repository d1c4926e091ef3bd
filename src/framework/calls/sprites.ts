import { calls } from '#platform/core/remote/calls';

/** Calls of the entities in a scene that don't fight. */
export const spriteCalls = [
  calls('Sprite', {
    abstract: true,
    client: {
      enterScene: 'sceneEid: int48',
      leaveScene: '',
      onLocation: 'x: int, y: int, z: int, right: bool',
    },
  }),
  calls('Bullet', { base: 'Sprite', first: 1075 }),
  calls('CNode', { base: 'Sprite', first: 1112 }),
  calls('Npc', { base: 'Sprite', first: 1435 }),
  calls('Agent', {
    base: 'Sprite',
    first: 1032,
    client: { closeScene: 'sceneEid: int48', openScene: 'sceneEid: int48' },
  }),
] as const;
