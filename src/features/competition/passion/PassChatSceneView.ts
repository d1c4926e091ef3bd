import { GBubblePayeViewr } from '#combat/guises/GPlayerView';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { Item } from '#data/items';
import { CConst } from '#platform/core/CConst';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { TouchEvent } from '#platform/engine/events';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import type { CityAgent } from '#scene/agents/CityAgent';
import { BubblePointCity, type Desk } from '#scene/cities/BubblePointCity';
import { SceneManager } from '#scene/SceneManager';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { PassChatSceneViewSkin, PassionChatPlayerItemSkin } from './skins';

/** Number of seats with a better halo. They come first. */
const HIGH_SEATS = 2;
/** ID of the item that the player on a seat gets at fixed intervals. */
const BOX = 571;

export function passionCity(): BubblePointCity | undefined {
  const city = SceneManager.in.city;
  return city instanceof BubblePointCity ? city : undefined;
}
export const ownAgent = () => passionCity()?.getAgentByRid(Player.in?.rid ?? 0) as CityAgent | undefined;

export interface PassChatSceneView extends PartsOf<typeof PassChatSceneViewSkin> {}

/** Layer with the five seats in the scene of passion chat. */
export class PassChatSceneView extends View {
  static override skin = 'PassChatSceneViewSkin';
  readonly #desks = new Map<number, Desk>();

  constructor() {
    super();
    this.touchEnabled = false;
  }

  get #seats(): readonly PassionChatPlayerItem[] {
    const { playeritem0, playeritem1, playeritem2, playeritem3, playeritem4 } = this;
    return this.isReady ? [playeritem0, playeritem1, playeritem2, playeritem3, playeritem4] : [];
  }

  override update(): void {
    for (const [index, seat] of this.#seats.entries()) seat.data = this.#desks.get(index + 1);
  }

  setDesk(pos: number, desk: Desk): void {
    this.#desks.set(pos, desk);
    const seat = this.#seats[pos - 1];
    if (seat) seat.data = desk;
  }

  onEnterFrame(): void {
    for (const seat of this.#seats) seat.onEnterFrame();
  }
}

export interface PassionChatPlayerItem extends PartsOf<typeof PassionChatPlayerItemSkin> {}

/** Seat in the scene. It shows the figure of the player who holds it, or a button if it is free. */
export class PassionChatPlayerItem extends ItemView<Desk> {
  static override skin = 'PassionChatPlayerItemSkin';
  readonly #halo = new EffectSlot();
  #figure: GBubblePayeViewr | undefined;

  protected override initUI(): void {
    this.boxBar.maximum = Data.getSystemParam('BUBBLE_POINT_AWARD_INTERVAL') ?? 0;
    this.boxBar.labelFunction = value => `${value}s`;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', this.#onTap);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const halo = data.pos <= HIGH_SEATS ? 'gaojiguanghuan' : 'dijiguanghuan';
    this.#halo.show(this.haloGrp, ConstD.getUIEffect('guanghuan/'), halo);
    this.plusBtn.visible = !data.info;
    this.boxIcon.data = Item.getItemObject(0, BOX, 1);
    this.#seat(data.info);
    this.#showBox();
  }

  #seat(holder: Desk['info']): void {
    this.#figure?.destroy();
    this.#figure = undefined;
    if (!holder) return;
    const heroCfg = Data.getItem('HeroData', Data.getAvatarHeroId(holder.avatarId));
    const figure = new GBubblePayeViewr();
    const record = {
      name: holder.name,
      partyName: holder.partyName,
      titleId: holder.titleId,
      avatarId: holder.avatarId,
      weaponId: holder.weaponId,
      fashionId: holder.fashionId,
      heroResCfg: heroCfg?.heroResCfg,
      isShowTitle: true,
      isShowHalo: true,
      direction: CConst.DIRCTION_RIGHT,
      x: 0,
      y: 0,
    };
    figure.initOwner(record);
    this.#figure = figure;
    this.figureGrp.addChild(figure);
    figure.create();
  }

  /** Called by the scene in each frame. Updates the figure, and the time until the next box. */
  onEnterFrame(): void {
    if (!this.data?.info) return;
    this.#figure?.renderAction();
    this.#showBox();
  }

  /** Shows the time until the player gets the next box. Only the player's own seat shows it. */
  #showBox(): void {
    const player = Player.in;
    const isOwn = !!player && this.data?.info?.rid === player.rid;
    const max = Data.getSystemParam('BUBBLE_POINT_AWARD_NUM') ?? 0;
    this.boxGrp.visible = isOwn && player.bubblePointAwardNum < max;
    if (!this.boxGrp.visible) return;
    const next = (passionCity()?.nextAwardTime ?? 0) - DateUtils.serverNow / 1000;
    const left = Math.max(0, Math.trunc(next));
    if (this.boxBar.value !== left) this.boxBar.value = left;
  }

  /**
   * Requests the seat if it is free. Otherwise opens the window about the player on the seat. Stops the
   * event, because the map also handles taps.
   */
  #onTap(event: TouchEvent): void {
    event.stop();
    const { data } = this;
    if (!data?.info) {
      if (data) ownAgent()?.challengeDesk(data.pos);
      return;
    }
    const { x, y } = event.localTo(this);
    const top = Math.min(0, this.figureGrp.y + (this.#figure?.getGuiseRect().y ?? 0));
    if (x < 0 || x > this.width || y < top || y > this.height) return;
    Player.in?.getAnotherPlayerInfo(data.info.name, false, other => {
      if (other) UI.in.openUI('PassionChatChallengeWindowView', { pos: data.pos, data: other });
    });
  }

  protected override removeUI(): void {
    this.#halo.dispose();
    this.#seat(undefined);
  }
}

classes.register('PassChatSceneView', PassChatSceneView);
classes.register('PassionChatPlayerItem', PassionChatPlayerItem);
