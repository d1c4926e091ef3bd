import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { afterRequests, runFor } from '#platform/core/remote/answers';
import type { PartsOf } from '#platform/kit/skin';
import type { PlayerInfo } from '#player/profiles/PlayerInfo';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { showHead } from '#ui/widgets/icons/showHead';
import { Party } from './Party';
import type { GuildApplicationItemSkin, GuildApplicationViewSkin } from './skins';

const HIGHEST_NEED = 1_000_000;

export interface GuildApplicationView extends PartsOf<typeof GuildApplicationViewSkin> {}

/** Window with the players who have applied to the guild. Also has the settings for accepting them automatically. */
export class GuildApplicationView extends DialogView {
  static override skin = 'GuildApplicationViewSkin';
  override commands = [
    Events.guildLoaded,
    Events.guildApplicantsChanged,
    Events.guildPostChanged,
    Events.guildTermsChanged,
  ];
  #highestNeed = HIGHEST_NEED;
  /**
   * Whether the next change of the minimum power shows a message. Set to true when the player selects the input field,
   * and to false after the change.
   */
  #tellsSuccess = true;
  /** Whether to accept the players who have already applied, after the server has switched on automatic acceptance. */
  #letsAllIn = false;

  protected override addUI(): void {
    super.addUI();
    this.#highestNeed =
      Data.getSystemParam('PARTY_APPLY_ABILITY_CONDITION')?.condition?.maxAbility ?? HIGHEST_NEED;
    this.#tellsSuccess = true;
    this.#letsAllIn = false;
    this.bindSound(this.autoCheckBox);
    this.onTap(this.modifyBtn, this.#changeNeed);
    this.addL(this.autoCheckBox, 'change', this.#changeAuto);
    this.addL(this.abilityInput, 'focusIn', () => {
      this.#tellsSuccess = true;
    });
    this.addL(this.abilityInput, 'focusOut', () => {
      if (Number.parseInt(this.abilityInput.text, 10) >= this.#highestNeed)
        this.abilityInput.text = this.#highestNeed;
      this.#changeNeed();
    });
  }

  override update(): void {
    this.applyList.collection = [];
    this.#showAll();
    this.applyList.scrollV = 0;
  }

  override command(...[code]: Heard<this>): void {
    if (code !== Events.guildTermsChanged) this.#showAll();
    else {
      this.#showAuto();
      this.#showNeed();
      // The player may have refused somebody or unticked the box in the meantime.
      if (this.#letsAllIn && Party.in?.partyInfo?.vipAutoAccept) afterRequests(() => this.#letAllIn());
    }
  }

  #letAllIn(): void {
    if (this.#letsAllIn) Party.in?.autoVipPlayerApply();
    this.#letsAllIn = false;
  }

  /** Updates the rows without changing their order, so that a tap can't hit the wrong applicant. */
  #showAll(): void {
    this.applyList.collection?.renew(Party.in?.getPlayerApplyList());
    this.#showAuto();
    this.#showNeed();
  }

  #showAuto(): void {
    this.autoCheckBox.selected = !!Party.in?.partyInfo?.vipAutoAccept;
  }

  get #isOfficer(): boolean {
    return !!(Party.in?.isPartyLeader || Party.in?.isPartySecond);
  }

  #showNeed(): void {
    const isTyping = this.abilityInput.hasFocus;
    if (this.#isOfficer && !isTyping) this.abilityInput.text = Party.in?.partyInfo?.abilityApplyNeed ?? 0;
  }

  #changeNeed(): void {
    if (refuses([!this.#isOfficer, 'party_no_authority_modify'])) return;
    const need = Number.parseInt(this.abilityInput.text, 10);
    if (Number.isNaN(need) || need === Party.in?.partyInfo?.abilityApplyNeed) return;
    Party.in?.changePartyAbilityNeed(need);
    if (this.#tellsSuccess) Prompt.msgId('party_modify_success');
    this.#tellsSuccess = false;
  }

  #changeAuto(): void {
    if (refuses([!this.#isOfficer, 'party_no_authority_modify'])) {
      this.#showAuto();
      return;
    }
    this.#letsAllIn = this.autoCheckBox.selected;
    // The box doesn't wait for the server, so that the player can untick it before anybody is accepted.
    runFor(undefined, () => Party.in?.changeVipAuto(this.#letsAllIn));
  }
}

export interface GuildApplicationItem extends PartsOf<typeof GuildApplicationItemSkin> {}

export class GuildApplicationItem extends ItemView<PlayerInfo> {
  static override skin = 'GuildApplicationItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.agreeBtn, () => {
      if (this.data) Party.in?.agreePartyApply(this.data);
    });
    this.onTap(this.refuseBtn, () => {
      if (this.data) Party.in?.refuseApplyToParty(this.data.name);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { name, grade = 0, level, ability } = this.data;
    this.nameTxt.text = name;
    this.levelTxt.text = ConstD.getPlayerLevelAndGrade(grade, level);
    this.abilityTxt.text = CurrencyConstD.formatMoney(ability);
    showHead(this.headIcon, this.data);
  }
}

classes.register('GuildApplicationView', GuildApplicationView);
classes.register('GuildApplicationItem', GuildApplicationItem);
