export type { Room } from '#scene/Room';
