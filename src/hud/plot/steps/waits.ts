import { isA, use } from '#platform/core/classes';
import { mainRoom, plotRoom } from '#ui/ownRoomAgent';

/** How a step takes the event that it waits for. One that isn't listed just ends it. */
interface EventWait {
  /** The script pauses the battle. */
  readonly pauses?: boolean;
  /** Asked at once, since the event may have come before the step, and again at the event. */
  readonly holds?: () => unknown;
  /** Asked at once only: the event itself is proof enough. */
  readonly hasCome?: () => unknown;
}

/** In the main stage only the fight with the boss asks for great skills. */
const isSerious = (unit: any): boolean =>
  !!unit?.scene && (!isA(unit.scene, 'MainRoom') || unit.scene.isBoss);
const hasUltimate = (unit: any): boolean => isSerious(unit) && unit.skill.canUseSkillId(unit.aoyiSkillId);

export const EVENT_WAITS: ReadonlyMap<string, EventWait> = new Map(
  Object.entries<EventWait>({
    TZZD: { pauses: true },
    BCJSH: { pauses: true },
    'ZJXLJDZ1/3': { pauses: true },
    ZJDDQSH: { pauses: true },
    ZJRCH: { pauses: true, holds: () => plotRoom() && use('SceneManager')?.getPlayerAvatar()?.isEntend },
    BOSSRCH: {
      pauses: true,
      holds: () => plotRoom()?.isOver || plotRoom()?.monsterList.find(({ isBoss }) => isBoss)?.isEntend,
    },
    ZDJSH: { hasCome: () => plotRoom()?.isEndTold },
    WJRCH: { holds: plotRoom },
    LCJNKSF: { holds: () => hasUltimate(use('SceneManager')?.getPlayerPet()) },
    MSJNKSF: { holds: () => hasUltimate(use('SceneManager')?.getPlayerPeri()) },
    BSJNKSF: {
      holds() {
        const avatar = use('SceneManager')?.getPlayerAvatar();
        return isSerious(avatar) && avatar?.canTrans(false);
      },
    },
    GQBOSSKTZ: { hasCome: () => mainRoom()?.bossCanChallenge },
    JXKWC: { hasCome: () => use('Plan')?.getPlanDataByPlanId(use('Player')?.planId)?.isAllFinish() },
  }),
);

/** Whether the player has one of a kind. */
export const COMPANIONS: ReadonlyMap<string, () => unknown> = new Map(
  Object.entries({
    avater: () => true,
    solider: () => use('SoldierCon')?.sysInfo?.isActivateAny,
    pet: () => use('PetCon')?.petSysInfo?.isActivateAny,
    peri: () => use('PeriCon')?.periSysInfo?.isActivateAny,
    stoic: () => use('StoicCon')?.stoicSysInfo?.isActivateAny,
  }),
);
