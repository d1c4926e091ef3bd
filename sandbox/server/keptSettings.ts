import { keep } from './core/area';
import type { Entity } from './core/Entity';

export const settings = keep('settings', () => ({
  isMute: 0,
  isAutoResolve: 0,
  performance: 3,
  /** Whether skills are used automatically, by scene type: 1 for yes, 0 for no. */
  isAutoReleaseSkill: {} as Record<string, number>,
  /** Other data that the client saves, as JSON texts by key. */
  extra: {} as Record<string, string>,
}));

export function sendExtra(player: Entity<'Player'>): void {
  player.client.onPlayerExtraData(JSON.stringify(settings(player).extra));
}

/** Replaces a value that the client has saved. */
export function correctExtra(player: Entity<'Player'>, key: string, value: unknown): void {
  const { extra } = settings(player);
  const text = JSON.stringify(value);
  if (!(key in extra) || extra[key] === text) return;
  extra[key] = text;
  sendExtra(player);
}
