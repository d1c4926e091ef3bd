/*
 * Fills a window about one seat holder and lets the player challenge that holder. The window works
 * with two sources: `params` holds the seat number and a snapshot of the other player taken when
 * the window was opened, while the city gives the current state of the seat. Names, level and
 * units come from the snapshot in `update`. The button is worked out from the city again each
 * second, and a tap compares the current holder with the snapshot before it acts.
 */
import { FiltersUtils } from '#data/FiltersUtils';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { PartsOf } from '#platform/kit/skin';
import type { OtherPlayer } from '#player/answers/otherPlayers';
import { Player } from '#player/Player';
import type { CityAgent } from '#scene/agents/CityAgent';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { showHead } from '#ui/widgets/icons/showHead';
import { qualityFrame } from '#ui/widgets/qualityFrame';
import { ownAgent, passionCity } from './PassChatSceneView';
import type { HeroJobItemViewSkin, PassionChatChallengeWindowViewSkin } from './skins';

/** Avatar or soldier of a player who holds a seat. */
interface Unit {
  readonly name: string;
  readonly headRes?: string;
  readonly quality: number;
  /**
   * Doubles as the image source of `flagImg`, so each value must name an existing image.
   */
  readonly flag: 'job_hero' | 'job_soldier';
}

export interface PassionChatChallengeWindowView extends PartsOf<typeof PassionChatChallengeWindowViewSkin> {}

/** Window about the player who holds a seat, with a button that challenges the player. */
export class PassionChatChallengeWindowView extends DialogView<{ pos: number; data: OtherPlayer }> {
  static override skin = 'PassionChatChallengeWindowViewSkin';
  override centerOffsetV = 0;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.challengeBtn, this.#challenge);
    this.addCycle(SECOND, this.#showButton);
  }

  override update(): void {
    if (!this.params) return;
    const { master, soldier } = this.params.data.playerStruct;
    showHead(this.headIcon, master);
    this.nameTxt.text = master.name;
    this.levelTxt.text = Msg.getPHE('common_level_desc', master.level);
    this.abilityTxt.text = master.ability;
    this.partyTxt.text = master.partyName || Msg.getContent('common_null');
    this.vipItem.data = master.vipLevel;
    const avatarInfo = Player.in?.avatarTrain?.getAvatarInfo(master.avatarId);
    // A player without a soldier is looked up with ID 0. The list below leaves out a unit for
    // which no info is found.
    const soldierInfo = use('SoldierCon')?.sysInfo.getInfoById(soldier?.id ?? 0);
    this.heroList.collection = [
      ...(avatarInfo ? [unitOf(avatarInfo, 'job_hero')] : []),
      ...(soldierInfo ? [unitOf(soldierInfo, 'job_soldier')] : []),
    ];
    this.#showButton();
  }

  /** Challenges the player whom the window shows. If somebody else holds the seat now, only closes the window. */
  #challenge(): void {
    const { pos = 0, data } = this.params ?? {};
    const holder = passionCity()?.getDeskInfo(pos)?.info;
    // A free seat also reaches the `else` branch, because `holder` is undefined then, and is
    // requested in the same way as a held one.
    if (holder && holder.rid !== data?.playerStruct.master.rid) this.close();
    else ownAgent()?.challengeDesk(pos);
  }

  /**
   * Shows whether the holder of the seat can be challenged. Changes nothing if nobody holds the seat or the
   * holder has left the scene.
   */
  #showButton(): void {
    const desk = passionCity()?.getDeskInfo(this.params?.pos ?? 0);
    const holder = desk?.info && (passionCity()?.getAgentByRid(desk.info.rid) as CityAgent | undefined);
    if (!desk || !holder) return;
    // Whole seconds until the seat can be challenged again. If `cd` is 1030 and the server time is
    // 1000.4 s, 29.6 is cut to 29 and the label ends in "(29)". A `cd` in the past gives zero or
    // less, which shows no number.
    const wait = Math.trunc(desk.cd - DateUtils.serverNow / SECOND);
    const isGrey = holder.fighting || wait > 0;
    this.challengeBtn.label = holder.fighting
      ? Msg.getContent('bubble_point_fighting')
      : Msg.getContent('bubble_point_challenge') + (wait > 0 ? `(${wait})` : '');
    this.challengeBtn.filters = isGrey ? FiltersUtils.GRAY_FILTER : null;
  }
}

/**
 * Picks only the fields that a row shows and adds the flag. It may stand below the class that uses
 * it, because `update` runs only after the module has been loaded.
 */
const unitOf = ({ name, headRes, quality }: Omit<Unit, 'flag'>, flag: Unit['flag']): Unit => ({
  name,
  headRes,
  quality,
  flag,
});

export interface HeroJobItemView extends PartsOf<typeof HeroJobItemViewSkin> {}

export class HeroJobItemView extends ItemView<Unit> {
  static override skin = 'HeroJobItemViewSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.flagImg.source = data.flag;
    this.updateImage(this.headImg, data.headRes);
    this.qualityImg.frame = qualityFrame(data.quality);
    this.nameTxt.text = data.name;
  }
}

// Windows and rows are looked up by these strings: the seat opens this window by name, and the
// skin of the window names its row renderer.
classes.register('PassionChatChallengeWindowView', PassionChatChallengeWindowView);
classes.register('HeroJobItemView', HeroJobItemView);
