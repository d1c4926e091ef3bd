/*
 * Draws a player in a city by adding a weapon, a guild label and two title effects to the figure
 * inherited from `CUnit`. The update methods read the owner's current values through `appearance`,
 * so the owner's fields must be set before one of them is called. Clothing changes take two steps:
 * an `OutfitLoader` fetches the new pictures while the old ones stay on screen, then `#putOn`
 * swaps them in. The weapon is given the body's actions and directions, which keeps the two in
 * step.
 */
import { Data } from '#data/Data';
import type { HeroResData } from '#data/tables';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import { CUnit, nameLabel } from './CUnit';
import { type Ornament, showOrnament } from './GUnit';
import { fashion, fashionOf, heroOutfit, type Outfit, OutfitLoader } from './Outfit';

const GREEN = 0x51ed72;
/** Actions of players in cities. */
const ACTIONS = ['C_idle', 'C_run'];

/**
 * Appearance of a player. The data comes from the player's agent, or from a plain object if there is no
 * agent.
 */
export interface PlayerAppearance {
  readonly name: string;
  readonly partyName: string;
  readonly avatarId: number;
  readonly weaponId: number;
  readonly fashionId: number;
  readonly speTitleId?: number;
  readonly isShowTitle: boolean;
  readonly heroResCfg?: Partial<HeroResData> | undefined;
}

/** Displays a player in a city, with weapon, fashion, name of the guild, title and special title. */
export abstract class PlayerGuise extends CUnit {
  readonly partyNameTxt = nameLabel();
  readonly titleEffect = new MmeRender();
  readonly speTitleEffect = new MmeRender();
  readonly weapon = new MmeRender();
  readonly #weaponPreload = new OutfitLoader();
  readonly #fashionPreload = new OutfitLoader();

  protected get appearance(): PlayerAppearance | undefined {
    return this.owner as object as PlayerAppearance | undefined;
  }

  /** Returns the title that the player wears, or undefined. */
  protected abstract title(): Ornament | undefined;

  protected override preInitialize(): void {
    super.preInitialize();
    // The special title is placed by a reference point of the title, so the positions are computed
    // again once the title's pictures have loaded.
    this.titleEffect.addListener(RenderEvent.RES_READY, this.onTitleLoadComplete, this);
  }

  protected override initialize(): void {
    super.initialize();
    this.updatePartyNameStyle();
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bodyContainer.addChild(this.weapon);
    this.addChild(this.partyNameTxt, this.titleEffect, this.speTitleEffect);
  }

  override create(): void {
    super.create();
    this.updateTitleEffect();
    this.updateSpeTitleEffect();
    this.updatePartyName();
    this.updateWeapon();
  }

  protected override onDestroy(): void {
    for (const render of this.renders()) render.unload();
    this.#weaponPreload.destroy();
    this.#fashionPreload.destroy();
    super.onDestroy();
  }

  /**
   * `onDestroy` unloads and `renderAction` advances what this list contains, so overriding it
   * affects both.
   */
  protected renders(): readonly MmeRender[] {
    return [this.titleEffect, this.speTitleEffect, this.weapon];
  }

  // Body and weapon

  override renderAction(): void {
    super.renderAction();
    for (const render of this.renders()) if (render.isResComplete) render.manualEnterFrame();
  }

  override playAction(...values: Parameters<CUnit['playAction']>): void {
    super.playAction(...values);
    const [action, direction = 0, loop = false] = values;
    this.weapon.gotoAction(action, direction, 0, loop);
  }

  override updateDirection(direction: number): void {
    super.updateDirection(direction);
    this.weapon.updateDirction(direction);
  }

  /**
   * A `fashionId` of 0 means no fashion, which leaves the hero's own pictures. `avatarId` serves
   * as the `sex` argument of `fashionOf`.
   */
  protected outfit(): Outfit {
    const { fashionId = 0, avatarId, heroResCfg } = this.appearance ?? {};
    return fashionId ? fashionOf(fashionId, avatarId) : heroOutfit(heroResCfg?.res);
  }

  protected override createBody(): void {
    this.updateBody(this.outfit().url);
  }

  /**
   * Loads nothing while the body has no address yet. A change from fashion 0 to 5 and back to 0
   * before 5 has loaded cancels that load, and the body stays untouched because the address equals
   * the displayed one.
   */
  changeFashion(): void {
    const outfit = this.outfit();
    const url = this.body?.unitRender?.url;
    if (url) this.#fashionPreload.load(outfit, url, () => this.onFashionLoaded(outfit.url), ACTIONS);
  }

  /**
   * Without a `weaponId`, shows the weapon named in the avatar's AvatarData row, fetched with the
   * default `sex` of 0.
   */
  updateWeapon(): void {
    const { weaponId = 0, avatarId = 0 } = this.appearance ?? {};
    const first = Data.getItem('AvatarData', avatarId)?.weapon;
    const outfit = weaponId ? fashionOf(weaponId, avatarId) : fashion(first);
    this.#weaponPreload.load(outfit, this.weapon.url, () => this.onWeaponLoaded(outfit.url), ACTIONS);
  }

  /** Called when the player has changed the weapon. */
  changeWeapon(): void {
    this.updateWeapon();
  }

  protected onFashionLoaded(url: string): void {
    this.#putOn(this.body?.unitRender, url);
  }

  protected onWeaponLoaded(url: string): void {
    this.#putOn(this.weapon, url);
  }

  /** Changes the pictures of the body or the weapon. The current action continues at the same frame. */
  #putOn(render: MmeRender | undefined, url: string): void {
    const { owner, body } = this;
    if (!owner || !body || !render) return;
    // The weapon also takes action, frame and loop from the body, so a new weapon joins a run at
    // the frame the body has reached. Without a current action, the pictures start with a looping
    // C_idle at frame 0.
    const worn = body.unitRender;
    const action = worn?.getCurActionName() || 'C_idle';
    render.load(url, action, owner.direction, worn?.curFrame ?? 0, worn?.getLoop() ?? true);
  }

  // Labels and titles

  updateTitleEffect(): void {
    if (this.appearance?.isShowTitle) showOrnament(this.titleEffect, this.title());
  }

  updateSpeTitleEffect(): void {
    const id = this.appearance?.speTitleId;
    showOrnament(this.speTitleEffect, id ? { res: Data.getSpeTitle(id), action: 'idle' } : undefined);
  }

  protected onTitleLoadComplete(): void {
    this.updateUIPosition();
  }

  protected updatePartyNameStyle(): void {
    this.partyNameTxt.textColor = GREEN;
  }

  updatePartyName(): void {
    this.partyNameTxt.text = this.appearance?.partyName;
    this.updateUIPosition();
  }

  /**
   * Stacks the labels upwards from the body's D_HPSite point. With that point at y = -100,
   * `height` starts at -140, the guild's name goes to -155 and the title to -165. Without a guild,
   * the title moves down to -140. The special title is placed 10 above the title's own D_HPSite
   * point.
   */
  override updateUIPosition(): void {
    super.updateUIPosition();
    const { partyNameTxt, titleEffect } = this;
    const { x, y } = this.getRefPoint('D_HPSite');
    let height = y - 40;
    if (this.appearance?.partyName) {
      partyNameTxt.position.set(x - partyNameTxt.width / 2, height - 15);
      height = partyNameTxt.y - 10;
    }
    titleEffect.position.set(x, height);
    this.speTitleEffect.position.set(x, height + titleEffect.getRefPoint('D_HPSite').y - 10);
  }
}
