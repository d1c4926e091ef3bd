/*
 * Draws a node as a body with a button, a team count and a progress view, all based on the `CNode`
 * in `owner`. `initialize` sets up the pooled progress view and the listeners, `create` fills in
 * the pictures and the current state, and `onDestroy` releases them again. The class doesn't
 * listen for changes of its owner, so whoever changes the node has to call the matching update
 * method.
 */
import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { DSprite } from '#platform/engine/animation/DSprite';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import type { UnitBody } from '#platform/engine/animation/UnitBody';
import type { TouchEvent } from '#platform/engine/events';
import { Point } from '#platform/engine/geometry';
import { Button } from '#platform/kit/Button';
import { UIImage } from '#platform/kit/UIImage';
import { BaseGuise } from '#scene/BaseGuise';
import type { CNode } from '#scene/camps/CNode';
import type { ThreeCityAgent } from '#scene/camps/ThreeCityAgent';
import { ownRid } from '#scene/ownRid';
import { UI } from '#ui/UI';
import { NodeCollectionView } from '../widgets/UnitCollectionView';
import { dropBody, takeBody } from './bodies';
import { nameLabel } from './CUnit';

const GREEN = 0x00ff00;
/**
 * Scale of the body during a touch: 0.95 draws it at 95% of its size.
 */
const PRESSED = 0.95;
/** Widths in pixels of the borders that aren't stretched with the background image. */
const BORDERS = { left: 10, top: 10, right: 10, bottom: 10 };

/** Displays a node of the three camps. Teams can walk to a node and occupy it. */
export class GNode extends BaseGuise {
  declare owner: CNode | undefined;
  readonly bodyContainer = new DSprite();
  readonly lookBtn = new Button();
  readonly collectionBg = new UIImage();
  readonly collectionTxt = nameLabel(GREEN);
  /**
   * Taken from the pool in `initialize` and given back in `onDestroy`, so it must not be used
   * outside that span.
   */
  collectionUI: NodeCollectionView = undefined!;
  body: UnitBody | undefined;

  // Life cycle

  protected override preInitialize(): void {
    this.bodyContainer.touchChildren = true;
    this.lookBtn.skinName = 'Btn_look_info_skin1';
    this.collectionBg.width = 160;
    this.collectionBg.height = 30;
    this.collectionBg.nineGrid = BORDERS;
    this.collectionBg.touchEnabled = false;
    this.collectionTxt.width = 160;
    this.collectionTxt.height = 22;
    this.collectionTxt.fontSize = 22;
    this.collectionTxt.verticalAlign = 'middle';
  }

  protected override initialize(): void {
    this.collectionUI = ObjectPool.pop(NodeCollectionView);
    this.collectionUI.initOwner(this.owner!);
    this.collectionUI.visible = false;
    this.addListener('touchBegin', this.#onPress, this);
    this.lookBtn.addListener('tap', this.#onLook, this);
    // Listens on the stage, because the finger may be lifted outside the node, which would then
    // stay small.
    App.stage?.addListener('touchEnd', this.#onRelease, this);
  }

  protected override childrenCreated(): void {
    const { bodyContainer, lookBtn, collectionBg, collectionTxt, collectionUI } = this;
    // Later children are drawn over earlier ones, so the text has to follow its background.
    this.addChild(bodyContainer, lookBtn, collectionBg, collectionTxt, collectionUI);
  }

  override create(): void {
    super.create();
    // Drops the body of an earlier call before another one is taken. Without a folder, the node
    // stays without a body.
    dropBody(this);
    const folder = ConstD.getNodeGuiseUrl(this.owner?.nodeCfg?.guise);
    if (folder) takeBody(this, folder);
    this.collectionBg.source = ConstD.getCommonImg('bg_common_73');
    this.updateCollectionNum();
    this.onCollectionChange();
    this.showUI();
  }

  protected override onDestroy(): void {
    dropBody(this);
    this.removeListener('touchBegin', this.#onPress, this);
    this.lookBtn.removeListener('tap', this.#onLook, this);
    App.stage?.removeListener('touchEnd', this.#onRelease, this);
    // Restores the full size in case the node is destroyed during a touch.
    this.#onRelease();
    this.collectionBg.source = undefined;
    FrameEventCenter.clearTargetEvent(this);
    this.removeChildren();
    // The view has to be shut down before it enters the pool, because another node may take it
    // from there.
    this.collectionUI.destroy();
    ObjectPool.push(this.collectionUI);
    super.onDestroy();
  }

  // Touches

  #onPress({ target }: TouchEvent): void {
    // A touch on the button leaves the body at its size, so only one of the two seems pressed.
    if (target !== this.lookBtn) this.bodyContainer.scale.set(PRESSED);
  }

  #onRelease(): void {
    this.bodyContainer.scale.set(1);
  }

  #onLook(event: TouchEvent): void {
    event.stop();
    if (!this.owner) return;
    const { threeId, nodeId } = this.owner;
    UI.in.openUI('ThreeNodeRewardView', { threeId, nodeId });
  }

  // Appearance

  override renderAction(): void {
    this.body?.renderAction();
  }

  override updateDirection(direction: number): void {
    this.body?.updateDirction(direction);
  }

  override updateXY(x: number, y: number, z: number): void {
    super.updateXY(x, y, z);
    // Set after the base class has run, so that y decides the depth whatever the base class does.
    this.depth = y;
  }

  override getRefPoint(name: string): Point {
    // Without a body, callers get a default point instead of undefined and can go on calculating.
    return this.body?.getUnitRefPoint(name) ?? new Point();
  }

  override showUI(): void {
    const { attackType = 0, isBornNode = false } = this.owner ?? {};
    // Both conditions must hold: a node with `attackType` 0 shows no button or count, and neither
    // does a born node with `attackType` 2.
    const isShown = !!attackType && !isBornNode;
    this.lookBtn.visible = this.collectionBg.visible = this.collectionTxt.visible = isShown;
  }

  override updateUIPosition(): void {
    const look = this.getRefPoint('P_look');
    const { x, y } = this.getRefPoint('P_collection');
    this.lookBtn.position.set(look.x - 24, look.y - 24);
    // The background is 160 wide, so x - 80 centres it on the reference point. The text is 22 high
    // on a background of 30, so an offset of 4 centres it vertically. With y = 100, the text is at
    // 104 and the progress view at 100 + 30 + 10 = 140.
    this.collectionBg.position.set(x - 80, y);
    this.collectionTxt.position.set(x - 80, y + 4);
    this.collectionUI.position.set(-50, y + this.collectionBg.height + 10);
  }

  /** Shows how many teams are at the node. */
  updateCollectionNum(): void {
    const { attackType = 0, teamNum = 0, maxNum = 0 } = this.owner ?? {};
    // With `attackType` 0 the old text stays, which nobody sees because `showUI` hides the label
    // in that case.
    if (attackType) this.collectionTxt.runs = Msg.getRich('threecity_coll_num', teamNum, maxNum);
  }

  /** Shows the progress bar while the player's team occupies the node. */
  onCollectionChange(): void {
    const { owner } = this;
    const agent = owner?.scene?.getAgentByRid(ownRid()) as ThreeCityAgent | undefined;
    // The player must be at this node, must not have it as the born node, must have a
    // `nodeExistTime` and must not be on the way to another node. A missing owner or scene gives
    // no agent, so `owner!` is reached only when there is an owner.
    this.collectionUI.visible =
      !!agent &&
      agent.nodeId === owner!.nodeId &&
      agent.bornNodeId !== owner!.nodeId &&
      !!agent.nodeExistTime &&
      !agent.movingNodeId;
    if (this.collectionUI.visible) this.updateCollectionProgress();
  }

  updateCollectionProgress(): void {
    this.collectionUI.updateProgress();
  }
}

classes.register('com.GNode', GNode);
