/*
 * Shows the guild's skills in a ring and lets the player raise the one whose turn it is. That
 * skill is not chosen on the page: it follows from Player.partySkillId, and the ring's selection,
 * the price and the attributes are derived from it. A tap on the button sends the ID to Party, and
 * the answer comes back as events. How much is redrawn depends on the event, from the price alone
 * up to the whole list.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { ListCollection } from '#platform/kit/ListCollection';
import { RingLayout } from '#platform/kit/layout/RingLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { styled } from '#ui/widgets/attributes/styled';
import { Party } from '../hall/Party';
import { CONTRIBUTION } from './PartySkills';
import type { PartySkillInfo } from './records';
import type { GuildSkillItemSkin, GuildSkillStackViewSkin } from './skins';

// Styles of the attribute lines: `PRESENT` for the current level, `NEXT` for the next one.
const PRESENT = 39;
const NEXT = 36;

export interface GuildSkillStackView extends PartsOf<typeof GuildSkillStackViewSkin> {}

/** Page with the guild's skills. The player raises them one after another, in a fixed order. */
export class GuildSkillStackView extends StackViewBase {
  static override skin = 'GuildSkillStackViewSkin';
  override commands = [Events.moneyChanged, Events.guildSkillAnswered, Events.partySkillIdChanged];
  /**
   * Stays attached to the list for the life of the page; only its contents are replaced or
   * refreshed.
   */
  readonly #skills = new ListCollection<PartySkillInfo>();

  protected override initUI(): void {
    this.skillList.layout = new RingLayout();
    this.skillList.collection = this.#skills;
  }

  protected override addUI(): void {
    super.addUI();
    // The ID is read at the tap, because it moves on to another skill as the player progresses.
    this.onTap(this.upBtn, () => Party.in?.updatePartySkill(Player.in?.partySkillId ?? 0));
  }

  get #skill(): PartySkillInfo | undefined {
    return Party.in?.getPartySkillInfoById(Player.in?.partySkillId ?? 0);
  }

  override update(): void {
    // The list is filled before the choice is shown, because the selected item has to be among its
    // items.
    this.#skills.replaceAll(Party.in?.getPartySkillList());
    this.#showChosen();
  }

  /**
   * Redraws only what the event touches. An answer from the server renews everything, and a new
   * skill ID refreshes one item and the details. A change of money matters only in the currency
   * that skills cost, and then only the step with its price is redrawn.
   */
  override command(...[code, data]: Heard<this>): void {
    if (code === Events.guildSkillAnswered) this.update();
    else if (code === Events.partySkillIdChanged) {
      if (this.#skill) this.#skills.refreshItem(this.#skill);
      this.#showChosen();
    } else if (data.currencyType === CONTRIBUTION) this.#showStep();
  }

  #showChosen(): void {
    this.skillList.selectedItem = this.#skill;
    this.#showStep();
    this.#showAttributes();
  }

  /**
   * Shows the level, the price and whether there is a next level. Without a skill the page is left
   * as it is.
   */
  #showStep(): void {
    const skill = this.#skill;
    if (!skill) return;
    const now = skill.getLvData(skill.level);
    this.nameTxt.text = skill.name;
    this.noteTxt.text = skill.note;
    this.levelTxt.text = `${skill.level}/${Party.in?.partyInfo?.maxSkillLv ?? 0}`;
    // State 1 means that a further level exists, state 2 that the skill is at its last one. If the
    // data end at level 10, level 9 gives state 1 and level 10 gives state 2. Without data for the
    // current level the state stays unchanged and the price is 0.
    if (now) this.currentState = skill.getLvData(skill.level + 1) ? '1' : '2';
    this.costView.costForm_1 = Msg.getContent('common_progress_5');
    this.costView.currencyId_1 = CONTRIBUTION;
    this.costView.costNum_1 = now?.cost ?? 0;
  }

  /**
   * Compares the skill's present attributes with those of its next level, and adds the total over
   * the guild's skills with its power. Not run for changes of money, which don't affect
   * attributes.
   */
  #showAttributes(): void {
    const party = Party.in;
    const skill = this.#skill;
    if (!party || !skill) return;
    this.nowList.collection = styled(skill.props ?? [], PRESENT);
    this.nextList.collection = styled(skill.nextProps ?? [], NEXT);
    this.allList.collection = styled(party.getAllSkillAtts(), PRESENT);
    this.powerTxt.text = party.getSkillAbility();
  }
}

export interface GuildSkillItem extends PartsOf<typeof GuildSkillItemSkin> {}

/**
 * Item in the ring. Draws name, level and icon; which item is selected is decided by the page.
 */
export class GuildSkillItem extends ItemView<PartySkillInfo> {
  static override skin = 'GuildSkillItemSkin';

  override update(): void {
    if (!this.data) return;
    const { name, level, icon } = this.data;
    this.nameTxt.text = name;
    this.levelTxt.text = Msg.getPHE('common_level_desc_1', level);
    this.updateImage(this.iconImg, ConstD.getSkillIconUrl(icon));
  }
}

classes.register('GuildSkillStackView', GuildSkillStackView);
classes.register('GuildSkillItem', GuildSkillItem);
