/*
 * Lets the player choose a sex with radio buttons and sends it in a `changeSex` request.
 * Confirming doesn't close the window: it stays open until `sexChanged` reports a different value,
 * and then shows the success message.
 */
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { RadioGroup } from '#platform/kit/RadioButton';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import type { LordChangeSexWindowSkin } from './skins';

const MALE = 1;
const FEMALE = 2;
const GROUP = 'lordSex';
/** Milliseconds from the opening of the window until the other sex is selected. */
const SELECT_DELAY = 100;

export interface LordChangeSexWindow extends PartsOf<typeof LordChangeSexWindowSkin> {}

export class LordChangeSexWindow extends DialogView {
  static override skin = 'LordChangeSexWindowSkin';
  override centerOffsetV = 0;
  /**
   * The group is looked up by name and this class adds no buttons to it, so the radio buttons must
   * use the same group name.
   */
  readonly #group = RadioGroup.named(GROUP);
  override commands = [Events.sexChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.cancelBtn, this.close);
    this.onTap(this.confirmBtn, () => {
      // The conversion lets the strict comparison with the player's numeric sex work even if the
      // button's value is text.
      const sex = Number(this.#group.selectedValue);
      const player = Player.in;
      if (sex === player?.sex) Prompt.msgId('load_sex_repeat_msg');
      else player?.hall.changeSex(sex);
    });
  }

  /** Selects the sex to which the player can change. */
  override update(): void {
    this.after(SELECT_DELAY, () => {
      // The player's sex is read when the delay ends, not when `update` runs. Without a player,
      // male is selected.
      this.#group.selectedValue = Player.in?.sex === MALE ? FEMALE : MALE;
    });
  }

  override command(...[, { now, old }]: Heard<this>): void {
    if (now === old) return;
    Prompt.msgId('load_sex_change_success');
    this.close();
  }
}

classes.register('LordChangeSexWindow', LordChangeSexWindow);
