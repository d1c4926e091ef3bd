/*
 * Fills a chat row from the invitation in a message's `extra`, and lets the player join from it.
 * `modeOf()` selects the kind of team, and its `Mode` supplies the place, picture, team size and
 * join request. A mode without `place` or `picture` is a wanted order, whose boss details come
 * from `bossOf()` and `tokenOf()`.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { HtmlUtils } from '#data/HtmlUtils';
import { Item } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { show } from '#ui/widgets/show';
import { bossOf, type Invitation, modeOf, tokenOf } from './invitations';
import { ChatItem } from './rows';
import type { ChatWantedsItemSkin } from './skins';

const WORDS = '#c00c0c';

/**
 * Leaves out the members that `ChatItem` already declares, so that the two declarations don't
 * conflict.
 */
export interface ChatWantedsItem extends Omit<PartsOf<typeof ChatWantedsItemSkin>, keyof ChatItem> {}

/** Row with an invitation to a team, and a button to join the team. */
export class ChatWantedsItem extends ChatItem {
  static override skin = 'ChatWantedsItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.addL(this.joinBtn, 'tap', this.#join);
  }

  override update(): void {
    super.update();
    const invitation = this.data?.extra;
    if (!invitation) return;
    const { ability, num } = invitation;
    const mode = modeOf(invitation);
    // Must follow `super.update()`, which has just put the message's own text into the same field.
    this.showText(HtmlUtils.color(WORDS, invitation.msg));
    this.abilityTxt.text = Msg.getPHE('wanted_ability_limit', CurrencyConstD.formatMoney(ability));
    this.teamNumTxt.text = Msg.getPHE('threecity_team_num', num, mode.members(invitation));
    show(this.infoTxt, !!mode.place);
    show(this.nameGroup, !mode.place);
    if (mode.place) this.infoTxt.markup = mode.place(invitation);
    // `picture` is only the name of a system parameter. The parameter's value is the image.
    if (mode.picture) this.#showBoss(Data.getSystemParam(mode.picture));
    else this.#showOrder(invitation);
  }

  #showOrder(invitation: Invitation): void {
    const boss = bossOf(invitation);
    const token = Item.getItemObject(0, tokenOf(invitation)?.itemId ?? 0);
    this.updateImage(this.gradeImg, token?.wantedGradeIcon);
    // Without a known boss, the texts are emptied, because the row may have shown another order
    // before.
    this.levelTxt.text = boss ? Msg.getPHE('hero_level_lv_txt', boss.bosslv) : '';
    this.bossNameTxt.text = boss?.bossName ?? '';
    this.#showBoss(boss?.headPic);
  }

  #showBoss(picture: string | undefined): void {
    show(this.bossImg, !!picture);
    this.updateImage(this.bossImg, picture);
  }

  #join(): void {
    const invitation = this.data?.extra;
    if (!invitation) return;
    // Power equal to the limit is enough: with a limit of 1000, 999 gets the message and 1000
    // joins.
    if ((Player.in?.ability ?? 0) < invitation.ability) Prompt.msgId('wanted_promote_ability');
    else modeOf(invitation).join(invitation);
  }
}

classes.register('ChatWantedsItem', ChatWantedsItem);
