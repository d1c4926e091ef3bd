import { Feature } from '#data/features';
import * as Events from '#framework/events';
import type { EventCode } from '#platform/core/App';
import { SceneManager } from '#scene/SceneManager';

/** Describes a button for the ultimate skill of one of the player's units. */
export interface SkillSlot {
  readonly unit: () => any;
  readonly funcId?: number;
  /** ID of the message that is shown if the player taps the button without having the unit. */
  readonly absent?: string;
  readonly lockedIcon: string;
  /** Events that are sent when the unit enters or leaves the room. */
  readonly events: readonly [entered: EventCode, left: EventCode];
}

/** Skill buttons by their number. */
export const SKILL_SLOTS: Readonly<Record<number, SkillSlot>> = {
  1: {
    unit: () => SceneManager.in.getPlayerPet(),
    funcId: Feature.PETS,
    absent: 'fight_no_pet_up_battle',
    lockedIcon: 'sbtn_lc_qinglong',
    events: [Events.petEntered, Events.petLeft],
  },
  2: {
    unit: () => SceneManager.in.getPlayerPeri(),
    funcId: Feature.PERIS,
    absent: 'fight_no_peri_up_battle',
    lockedIcon: 'sbtn_ms_longjuanfeng',
    events: [Events.periEntered, Events.periLeft],
  },
  3: {
    unit: () => SceneManager.in.getPlayerStoic(),
    funcId: Feature.STOICS,
    lockedIcon: 'sbtn_bt_jzz_1',
    events: [Events.stoicEntered, Events.stoicLeft],
  },
  4: {
    unit: () => SceneManager.in.getPlayerAvatar(),
    absent: 'fight_skill_no_active',
    lockedIcon: 'sbtn_zj_tz',
    events: [Events.avatarEntered, Events.avatarLeft],
  },
};

export const AVATAR_SLOT = 4;
