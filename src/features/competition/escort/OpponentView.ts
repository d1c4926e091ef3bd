import * as Events from '#framework/events';
import { engineTime } from '#platform/core/clock';
import type { Button } from '#platform/kit/Button';
import type { Label } from '#platform/kit/Label';
import { Player } from '#player/Player';
import { PlayerInfo } from '#player/profiles/PlayerInfo';
import { DialogView } from '#ui/DialogView';

/** Milliseconds after which the player can also fight an opponent about whom the server has sent no details. */
const LONGEST_WAIT = 4000;

/**
 * Base class of windows about another player. Requests this player's details when the window opens, and shows
 * the details when they arrive.
 */
export abstract class OpponentView<P extends { readonly name: string }> extends DialogView<P> {
  declare readonly nameTxt: Label;
  declare readonly powerTxt: Label;
  declare readonly guildNameTxt: Label;
  override commands = [Events.rivalKnown];
  #fightBtn: Button | undefined;

  /** Handles taps on the button that starts a fight, but only after the player has seen the opponent's power. */
  protected onFight(button: Button, fight: () => void): void {
    this.#fightBtn = button;
    this.onTap(button, () => {
      if (this.powerTxt.text || engineTime() > this.arrivedAt + LONGEST_WAIT) fight.call(this);
    });
  }

  protected override onOpen(): void {
    if (this.params) Player.in?.lookPlayerDetailInfo(this.params.name, 1);
  }

  override update(): void {
    if (!this.params) return;
    const [known] = Player.in?.otherInfo.get(this.params.name)?.data ?? [];
    const formerPower = this.powerTxt.text;
    this.showPerson(known ? new PlayerInfo(known.playerInfo) : undefined);
    if (this.powerTxt.text !== formerPower) this.#fightBtn?.noteChange();
  }

  protected showPerson(person: PlayerInfo | undefined): void {
    this.nameTxt.text = person?.name ?? '';
    this.powerTxt.text = person?.ability ?? '';
    this.guildNameTxt.text = person?.partyName ?? '';
  }
}
