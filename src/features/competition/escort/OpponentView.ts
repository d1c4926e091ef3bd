/*
 * Looks up another player by the name in params and fills the labels. The answer is read from the
 * player's otherInfo, and showPerson is the place where subclasses add parts.
 */
import * as Events from '#framework/events';
import type { Label } from '#platform/kit/Label';
import { Player } from '#player/Player';
import { PlayerInfo } from '#player/profiles/PlayerInfo';
import { DialogView } from '#ui/DialogView';

/**
 * Base class of windows about another player. Requests this player's details when the window opens, and shows
 * the details when they arrive.
 */
export abstract class OpponentView<P extends { readonly name: string }> extends DialogView<P> {
  /**
   * With declare, these lines add only types. Ordinary fields could overwrite parts that the base
   * class has already set.
   */
  declare readonly nameTxt: Label;
  declare readonly powerTxt: Label;
  declare readonly guildTitle: Label;
  declare readonly guildNameTxt: Label;
  override commands = [Events.rivalKnown];

  protected override onOpen(): void {
    if (this.params) Player.in?.lookPlayerDetailInfo(this.params.name, 1);
  }

  override update(): void {
    if (!this.params) return;
    // Until details are known, the list is empty and showPerson gets undefined, which clears the
    // labels.
    const [known] = Player.in?.otherInfo.get(this.params.name)?.data ?? [];
    this.showPerson(known ? new PlayerInfo(known.playerInfo) : undefined);
  }

  protected showPerson(person: PlayerInfo | undefined): void {
    this.nameTxt.text = person?.name ?? '';
    this.powerTxt.text = person?.ability ?? '';
    this.guildNameTxt.text = person?.partyName ?? '';
    this.guildTitle.visible = !!person?.partyName;
  }
}
