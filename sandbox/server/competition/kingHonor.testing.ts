import type { KingHonor } from '#features/competition/kingHonor/KingHonor';

/** Into each empty place of the line-up the first who may stand there. */
export function fillPlaces(honor: KingHonor): void {
  for (const info of honor.embattleList) {
    const [choice] = info.id ? [] : honor.getEmbattleList(info);
    if (choice) Object.assign(info, { id: choice.data.id, btLv: choice.data.level });
  }
}
