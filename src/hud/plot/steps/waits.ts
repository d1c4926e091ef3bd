import { isA, use } from '#platform/core/classes';
import { mainRoom, plotRoom } from '#ui/ownRoomAgent';

/** Reaction to an expected event. Events that aren't listed only end the step. */
interface EventWait {
  /** Set if the script also pauses the battle. */
  readonly pauses?: boolean;
  /** Condition that ends the step. Checked at the event, and at the start in case that the event came earlier. */
  readonly holds?: () => unknown;
  /** Condition that is only checked at the start. */
  readonly hasCome?: () => unknown;
}

/** Returns whether hints about ultimate skills make sense. On the main stage, only in boss fights. */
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

/** Checks whether the player has a companion, by its type. */
export const COMPANIONS: ReadonlyMap<string, () => unknown> = new Map(
  Object.entries({
    avater: () => true,
    solider: () => use('SoldierCon')?.sysInfo?.isActivateAny,
    pet: () => use('PetCon')?.petSysInfo?.isActivateAny,
    peri: () => use('PeriCon')?.periSysInfo?.isActivateAny,
    stoic: () => use('StoicCon')?.stoicSysInfo?.isActivateAny,
  }),
);
