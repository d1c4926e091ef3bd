/*
 * Decides whether the player has unlocked a portrait and words the condition for it. A portrait
 * object stores only its ID and looks up its `LeaderHeadPic` row on each access. The row's
 * `headActivationStyle` picks an entry of `RULES`, and `headActivationData` is the threshold
 * handed to that entry. If the row or the rule is missing, the portrait counts as locked and its
 * condition text is empty.
 */
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';

/** Required levels of 100 and more consist of a grade and a level: 100 × grade + level. */
const GRADE = 100;

/**
 * 45 is shown as plain level 45, 305 as grade 3 and level 5, and 300 as grade 3 and level 0.
 */
const levelText = (level: number) =>
  level < GRADE
    ? Msg.getPHE('common_level_desc', level)
    : Msg.getPHE('hero_grade_limit', Math.floor(level / GRADE), level % GRADE);

/**
 * The text shows the level as converted by `VipManager`, whereas the rule compares the raw
 * threshold with `vipLevel`. Without a manager, the raw level appears in the plain `vip` message.
 */
function vipText(level: number): string {
  const vip = VipManager.instance;
  const kind = vip?.isShowSvip(level) ? 'svip' : 'vip';
  return Msg.getPHE(`lord_head_icon_player_${kind}_level_open`, vip?.getShowLevel(level) ?? level);
}

/**
 * Both methods receive the same threshold from the row, so the text and the check must read that
 * number in the same sense.
 */
interface Rule {
  isMet(threshold: number): boolean;
  tell(threshold: number): string;
}

/** Conditions for portraits. The key is the column `headActivationStyle`. */
const RULES: Readonly<Record<number, Rule>> = {
  1: {
    // The number is compared as stored, without splitting it into grade and level; only the text
    // splits it. A missing player counts as level 0.
    isMet: level => (Player.in?.level ?? 0) >= level,
    tell: level => Msg.getPHE('lord_head_icon_player_level_open', levelText(level)),
  },
  2: {
    isMet: round => (Player.in?.maxRoundId ?? 0) >= round,
    tell: round => Msg.getPHE('lord_head_icon_player_main_round_open', round),
  },
  3: { isMet: level => (Player.in?.vipLevel ?? 0) >= level, tell: vipText },
  4: { isMet: () => true, tell: () => Msg.getPHE('common_default_open') },
};

/** Portrait that players can select. */
export class HeadInfo {
  constructor(readonly id: number) {}

  get #row(): Loaded<'LeaderHeadPic'> | undefined {
    return Data.getItem('LeaderHeadPic', this.id);
  }
  get headName(): string {
    return this.#row?.headName ?? '';
  }
  /** Unused in this project, but kept for extensions. */
  get namePic(): number {
    return this.#row?.namePic ?? 0;
  }
  get headPic(): string | number {
    return this.#row?.headPic ?? 0;
  }
  get headdes(): string {
    return this.#row?.headdes ?? '';
  }
  get headActivationStyle(): number {
    return this.#row?.headActivationStyle ?? 0;
  }
  get headActivationData(): number {
    return this.#row?.headActivationData ?? 0;
  }

  /**
   * A style without an entry in `RULES`, such as the default 0, leaves the portrait locked. A
   * portrait open to everyone needs style 4.
   */
  get isUnlock(): boolean {
    return RULES[this.headActivationStyle]?.isMet(this.headActivationData) ?? false;
  }
  get unlockCondition(): string {
    return RULES[this.headActivationStyle]?.tell(this.headActivationData) ?? '';
  }
}

classes.register('com.HeadInfo', HeadInfo);
