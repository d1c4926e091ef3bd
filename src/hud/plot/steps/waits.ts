import { isA, use } from '#platform/core/classes';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { mainRoom, plotRoom } from '#ui/ownRoomAgent';

/**
 * Describes how a step waits for an event. For events that aren't in `EVENT_WAITS`, the step ends when the
 * event is sent.
 */
interface EventWait {
  /** Set if the battle is paused when the step ends. */
  readonly pauses?: boolean;
  /**
   * The step ends only if this condition is met. Checked when the event is sent. Also checked when the step
   * starts, because the event may have been sent earlier.
   */
  readonly holds?: () => unknown;
  /** Condition that is checked only when the step starts. Replaces `holds` at this time. */
  readonly hasCome?: () => unknown;
}

/**
 * Returns whether a plot can explain the ultimate skill of this unit now. On the main stage, it can do so
 * only in boss fights.
 */
const canExplainSkill = (unit: any): boolean =>
  !!unit?.scene && (!isA(unit.scene, 'MainRoom') || unit.scene.isBoss);
const hasUltimate = (unit: any): boolean =>
  canExplainSkill(unit) && unit.skill.canUseSkillId(unit.aoyiSkillId);

export const EVENT_WAITS: ReadonlyMap<string, EventWait> = new Map(
  Object.entries<EventWait>({
    // Sent by another step of the script.
    TZZD: { pauses: true },
    // A wave of monsters is defeated.
    BCJSH: { pauses: true },
    // Sent by another step of the script.
    'ZJXLJDZ1/3': { pauses: true },
    // The avatar has landed.
    ZJDDQSH: { pauses: true },
    // The avatar has entered the room.
    ZJRCH: { pauses: true, holds: () => plotRoom() && SceneManager.in.getPlayerAvatar()?.isEntend },
    // A boss has entered the room.
    BOSSRCH: {
      pauses: true,
      holds: () => plotRoom()?.isOver || plotRoom()?.getFirstBoss()?.isEntend,
    },
    // The battle is over.
    ZDJSH: { hasCome: () => plotRoom()?.isEndTold },
    // A soldier has entered the room.
    WJRCH: { holds: plotRoom },
    // The ultimate skill of the pet or the peri is ready.
    LCJNKSF: { holds: () => hasUltimate(SceneManager.in.getPlayerPet()) },
    MSJNKSF: { holds: () => hasUltimate(SceneManager.in.getPlayerPeri()) },
    // The avatar can transform.
    BSJNKSF: {
      holds() {
        const avatar = SceneManager.in.getPlayerAvatar();
        return canExplainSkill(avatar) && avatar?.canTrans(false);
      },
    },
    // The player can challenge the boss of the main stage.
    GQBOSSKTZ: { hasCome: () => mainRoom()?.bossCanChallenge },
    // All tasks of the target plan are finished.
    JXKWC: { hasCome: () => use('Plan')?.getPlanDataByPlanId(Player.in?.planId)?.isAllFinish() },
  }),
);

/** Functions that return whether the player has a companion of a type, by the type. */
export const COMPANIONS: ReadonlyMap<string, () => unknown> = new Map(
  Object.entries({
    avater: () => true,
    solider: () => use('SoldierCon')?.sysInfo.isActivateAny,
    pet: () => use('PetCon')?.petSysInfo.isActivateAny,
    peri: () => use('PeriCon')?.periSysInfo.isActivateAny,
    stoic: () => use('StoicCon')?.stoicSysInfo.isActivateAny,
  }),
);
