import type { KingHonor } from '#features/competition/kingHonor/KingHonor';

/** Fills each empty slot of the line-up with the first companion that the player may choose. */
export function fillPlaces(honor: KingHonor): void {
  for (const info of honor.embattleList) {
    const [choice] = info.id ? [] : honor.getEmbattleList(info);
    if (choice) Object.assign(info, { id: choice.data.id, btLv: choice.data.level });
  }
}
