import { Data } from '#data/Data';
import { use } from '#platform/core/classes';

/** Returns the name and portrait of a hero, or of the player for 0. Both are empty for an unknown ID. */
export function speakerOf(actorId: number): { name: string; portrait: string } {
  const player = actorId ? undefined : use('Player');
  const heroId = player ? Data.getItem('AvatarData', player.upAvatarId)?.heroId : actorId;
  const hero = Data.getItem('HeroData', heroId ?? 0);
  return { name: player?.name ?? hero?.name ?? '', portrait: hero?.heroResCfg.examRes ?? '' };
}
