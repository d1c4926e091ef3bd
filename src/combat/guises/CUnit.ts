import type { ContainerChild } from 'pixi.js';
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { ColorValue } from '#platform/core/richText';
import { DSprite } from '#platform/engine/animation/DSprite';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import type { UnitBody } from '#platform/engine/animation/UnitBody';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import { Point, Rectangle } from '#platform/engine/geometry';
import { TextField } from '#platform/engine/text/TextField';
import { contrast } from '#platform/kit/legible';
import { BaseGuise } from '#scene/BaseGuise';
import { AvatarSelectedView } from '../results/AvatarSelectedView';
import { GuildHpBar, HeroHpBar, MonsterHpBar, type UnitHpBar } from '../widgets/UnitHpBar';
import { dropBody, groundShadow, takeBody } from './bodies';

/** Health bars by the name of their skin. All other names stand for `HeroHpBar`. */
const BARS: Readonly<Record<string, new () => UnitHpBar>> = {
  GuildHpBarSkin: GuildHpBar,
  MonsterHpBarSkin: MonsterHpBar,
};

export const YELLOW = 0xffda2d;

const DARK_OUTLINE = 0x1a1008;
const LIGHT_OUTLINE = 0xfff4dc;
/** Contrast to `DARK_OUTLINE` below which a text gets the light outline. */
const MIN_CONTRAST = 3;

/** Text with an outline that contrasts with the colour of the text. */
class NameField extends TextField {
  override get textColor(): ColorValue {
    return super.textColor;
  }
  override set textColor(value: ColorValue) {
    super.textColor = value;
    this.strokeColor = contrast(Number(value), DARK_OUTLINE) < MIN_CONTRAST ? LIGHT_OUTLINE : DARK_OUTLINE;
  }
}

export function nameLabel(color = YELLOW): TextField {
  const label = new NameField();
  label.fontSize = 20;
  label.textColor = color;
  label.stroke = 2;
  label.align = 'center';
  label.touchEnabled = false;
  return label;
}

/**
 * Displays a player or an NPC in a city: body, shadow, health bar, name, and buttons while the unit is
 * selected.
 */
export class CUnit extends BaseGuise {
  readonly bodyContainer = new DSprite();
  readonly shadow = groundShadow();
  readonly nameTxt = nameLabel();
  hpBar: UnitHpBar = undefined!;
  body: UnitBody | undefined;
  /**
   * Layer of the map in front of all figures. Contains the buttons of the selected unit and the progress
   * bars.
   */
  markLayer: DisplayContainer | undefined;
  protected canBeChallenged = false;
  #selectedUI: AvatarSelectedView | undefined;

  /** Buttons that are shown while the unit is selected. They are created when they are first needed. */
  get selectedUI(): AvatarSelectedView {
    this.#selectedUI ??= new AvatarSelectedView();
    return this.#selectedUI;
  }

  /** Unused in this project, but kept for extensions. */
  get isResComplete(): boolean {
    return this.body?.isResComplete ?? false;
  }

  get hpSkinName(): string {
    return 'HeroHpBarSkin';
  }

  /** Returns the bounds of the body, without health bar and names. */
  getGuiseRect(): Rectangle {
    const { x, y, width, height } = (this.body ?? this).getLocalBounds();
    return new Rectangle(x, y, width, height);
  }

  /** Returns whether a point is on the unit's body, and not on its name or health bar. */
  isOnBody(x: number, y: number): boolean {
    const body = this.getGuiseRect();
    const floor = this.getLocalBounds().bottom;
    return x >= body.x && x <= body.x + body.width && y >= floor - body.height && y <= floor;
  }

  protected override preInitialize(): void {
    // Taps on the transparent corners of the shadow don't select the unit.
    this.shadow.pixelHitTest = !App.isWxGameOrQQGame;
  }

  protected override initialize(): void {
    this.hpBar = ObjectPool.pop(BARS[this.hpSkinName] ?? HeroHpBar);
    this.hpBar.initialize(this.owner!);
    this.updateNameStyle();
    this.updateBeAttack();
    // The whole figure receives the taps, not its parts.
    this.touchChildren = false;
  }

  protected override childrenCreated(): void {
    this.addChild(this.shadow, ...this.behindBody(), this.bodyContainer, this.hpBar, this.nameTxt);
  }

  protected behindBody(): readonly ContainerChild[] {
    return [];
  }

  override create(): void {
    super.create();
    this.destroyBody();
    this.createBody();
    this.updateName();
    this.updateIcon();
    this.updateHp();
    this.showUI();
  }

  protected override onDestroy(): void {
    this.destroyBody();
    this.shadow.source = undefined;
    FrameEventCenter.clearTargetEvent(this);
    this.bodyContainer.removeChildren();
    this.removeChildren();
    this.#selectedUI?.removeFromParent();
    this.markLayer = undefined;
    this.hpBar.destroy();
    ObjectPool.push(this.hpBar);
    super.onDestroy();
  }

  /** Updates whether the player can select and challenge the unit. */
  protected updateBeAttack(): void {
    this.setSelectable(false);
  }

  protected setSelectable(isSelectable: boolean, canBeChallenged = isSelectable): void {
    this.enabled = isSelectable;
    this.canBeChallenged = canBeChallenged;
    if (!isSelectable && this.owner) this.owner.selected = false;
  }

  // Body

  protected createBody(): void {}

  protected updateBody(folder: string): void {
    if (folder) takeBody(this, folder);
  }

  destroyBody(): void {
    dropBody(this);
  }

  override renderAction(): void {
    this.body?.renderAction();
  }

  /** Plays an action. If `direction` is 0, the body has the unit's direction. */
  playAction(
    action: string,
    direction = 0,
    loop = false,
    callback?: Handler | null,
    owner?: unknown,
    values?: readonly unknown[] | null,
  ): void {
    this.body?.playAction(action, direction || this.owner?.direction, loop, callback, owner, values);
  }

  override updateDirection(direction: number): void {
    this.body?.updateDirction(direction);
  }

  override getRefPoint(name: string): Point {
    return this.body?.getUnitRefPoint(name) ?? new Point();
  }

  // Labels and buttons

  override onGuiseReady(): void {
    super.onGuiseReady();
    this.onSelectedChange();
  }

  updateName(): void {
    this.nameTxt.text = this.owner?.name;
    this.updateUIPosition();
  }

  protected updateNameStyle(): void {
    this.nameTxt.textColor = YELLOW;
  }

  protected updateIcon(): void {
    this.shadow.source = ConstD.getHeroShadowUrl('player_shadow');
  }

  updateHp(): void {}

  override updateUIPosition(): void {
    const head = this.getRefPoint('D_HPSite');
    this.hpBar.centreAt(head);
    this.nameTxt.position.set(head.x - this.nameTxt.width / 2, head.y - 30);
  }

  override updateXY(x: number, y: number, z: number): void {
    super.updateXY(x, y, z);
    this.updateSelectUIPos();
  }

  protected updateSelectUIPos(): void {
    const { owner } = this;
    if (!owner || !this.#selectedUI?.visible) return;
    const { x, y } = this.getRefPoint('D_HPSite');
    this.#selectedUI.position.set(owner.x + x - 110, owner.y + y / 2 - 24);
  }

  onSelectedChange(): void {
    const isSelected = !!this.owner?.selected;
    if (isSelected) {
      this.selectedUI.initOwner(this.owner!);
      this.selectedUI.touchChildren = this.canBeChallenged;
      this.markLayer?.addChild(this.selectedUI);
    }
    if (this.#selectedUI) this.#selectedUI.visible = isSelected;
    this.updateSelectUIPos();
    this.glow(isSelected);
  }

  protected glow(isGlowing: boolean): void {
    if (this.body) this.body.filters = isGlowing ? FiltersUtils.CITY_ROLE_SELECT : null;
  }

  override show(): void {
    super.show();
    this.onSelectedChange();
  }

  override hide(): void {
    super.hide();
    if (this.#selectedUI) this.#selectedUI.visible = false;
  }

  override showUI(): void {
    super.showUI();
    this.showHp();
  }

  override hideUI(): void {
    super.hideUI();
    this.hideHp();
  }

  showHp(): void {
    this.hpBar.visible = true;
  }

  hideHp(): void {
    this.hpBar.visible = false;
  }
}

classes.register('com.CUnit', CUnit);
