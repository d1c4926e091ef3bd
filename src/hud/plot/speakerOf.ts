import { Data } from '#data/Data';
import { Player } from '#player/Player';

/**
 * Returns the name and the portrait of the hero with this ID in `HeroData`. 0 means the player. Both texts
 * are empty if the ID is unknown.
 */
export function speakerOf(actorId: number): { name: string; portrait: string } {
  const player = actorId ? undefined : Player.in;
  const heroId = player ? Data.getItem('AvatarData', player.upAvatarId)?.heroId : actorId;
  const hero = Data.getItem('HeroData', heroId ?? 0);
  return { name: player?.name ?? hero?.name ?? '', portrait: hero?.heroResCfg.examRes ?? '' };
}
