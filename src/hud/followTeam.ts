import { SceneType } from '#data/scenes';
import { use } from '#platform/core/classes';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';

/** Index of the page with the player's team, in `GuildView` and in `FateView`. */
const TEAM_PAGE = 2;

type TeamWindow = readonly [name: string, params?: unknown];

/**
 * Functions that return the windows of the player's team, one for each type of team. A player has at most one
 * team.
 */
const TEAMS: readonly (() => readonly TeamWindow[] | undefined | false)[] = [
  () => use('TeamDungeonCon')?.curTeamDungeonTeamInfo && [['CrossServerHallView']],
  () => {
    const battles = use('BloodyBattleCon');
    const team = battles?.myTeamInfo;
    const data = team && battles.getChapterInfo(team.chapterId);
    return team && [['BossBloodyRoomView', { data, stageId: team.stageId }]];
  },
  () => use('PartyDungeonCon')?.myTeamInfo && [['GuildView', TEAM_PAGE]],
  () => use('FateCon')?.myTeamInfo && [['FateView', TEAM_PAGE]],
  () => {
    const team = use('Undertown')?.undertownTeamInfo;
    return team && [['UnderTownRoomView', team.chaId]];
  },
  () => use('Wanted')?.currentTeam && [['WantedOrderMainView'], ['WantedPublishView']],
];

/**
 * On the main stage, opens the windows of the player's team. In the three-camp city, opens `ThreeNodeView`.
 */
export function followTeam(): void {
  const sceneType = SceneManager.in.sceneType;
  if (sceneType === SceneType.THREE_CAMPS) UI.in.openUI('ThreeNodeView');
  if (sceneType !== SceneType.MAIN_STAGE) return;
  for (const windowsOf of TEAMS) {
    const windows = windowsOf();
    if (!windows) continue;
    for (const [name, params] of windows) UI.in.openUI(name, params);
    return;
  }
}
