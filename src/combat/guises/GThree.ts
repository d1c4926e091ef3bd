import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { NumberUtils } from '#platform/core/NumberUtils';
import type { PointLike } from '#platform/core/Random';
import { DSprite } from '#platform/engine/animation/DSprite';
import { Tween } from '#platform/engine/tween/Tween';
import { UIImage } from '#platform/kit/UIImage';
import type { CampTeam } from '#scene/camps/ThreeCity';
import type { ThreeCityAgent } from '#scene/camps/ThreeCityAgent';
import { GAgent } from './GAgent';

/** Colours of the players' names, by camp. Camp 3 has `YELLOW`. */
const COLOURS: Readonly<Record<number, number>> = { 1: 0x41d9cc, 2: 0xc632f1 };
const YELLOW = 0xffef6c;
const PLACING_TIME = 300;
/** Size of the player's picture, in pixels. */
const HEAD = 93;
// Size of the background behind the player's name, in pixels.
const NAME_WIDTH = 229;
const NAME_HEIGHT = 26;

/** Positions of the team members relative to the team, in pixels. The key is the number of members. */
const PLACES: Readonly<Record<number, readonly (readonly [x: number, y: number])[]>> = {
  3: [
    [0, -70],
    [-70, 70],
    [70, 70],
  ],
  2: [
    [-70, 0],
    [70, 0],
  ],
};

/** Displays a player in the city of the three camps, as a picture of the head at the position of the team. */
export class GThree extends GAgent {
  declare owner: ThreeCityAgent | undefined;
  readonly container = new DSprite();
  readonly headIcon = new UIImage();
  readonly nameBg = new UIImage();

  override get collectionSkinName(): string {
    return 'ThreeCollectionSkin';
  }

  protected override preInitialize(): void {
    super.preInitialize();
    this.headIcon.width = this.headIcon.height = HEAD;
    this.nameBg.width = NAME_WIDTH;
    this.nameBg.height = NAME_HEIGHT;
    this.container.touchEnabled = this.container.touchChildren = false;
  }

  protected override childrenCreated(): void {
    this.container.addChild(this.bodyContainer, this.headIcon, this.nameBg, this.nameTxt);
    this.addChild(this.container);
  }

  override create(): void {
    super.create();
    this.updatePelativePos();
  }

  protected override onDestroy(): void {
    Tween.stop(this.container);
    this.container.removeChildren();
    this.headIcon.source = this.nameBg.source = undefined;
    super.onDestroy();
  }

  protected override createBody(): void {
    this.updateBody(ConstD.getHeroGuiseUrl('three'));
  }

  protected override updateBeAttack(): void {
    this.setSelectable(false);
  }

  override updateNameStyle(): void {
    this.nameTxt.fontSize = 24;
    this.nameTxt.textColor = COLOURS[this.owner?.side ?? 0] ?? YELLOW;
  }

  protected override updateIcon(): void {
    const picture = Data.getItem('LeaderHeadPic', this.owner?.icon ?? 0)?.headPic;
    this.headIcon.source = picture ? ConstD.getLordHeadIconUrl(picture) : undefined;
    this.nameBg.source = ConstD.getCommonImg('bg_common_72');
  }

  override updateUIPosition(): void {
    super.updateUIPosition();
    const { x } = this.getRefPoint('D_HPSite');
    this.headIcon.position.set(-HEAD / 2, -HEAD / 2);
    this.nameBg.position.set(x - NAME_WIDTH / 2, this.nameTxt.y);
  }

  // These methods do nothing, because the picture has no direction, health bar, halo, title or weapon.

  override updateDirection(): void {}
  override showHp(): void {}
  override hideHp(): void {}
  override updateHaloEffect(): void {}
  override updateTitleEffect(): void {}
  override updateSpeTitleEffect(): void {}
  override updateWeapon(): void {}

  /**
   * Moves the picture to the player's place in the team. If the team occupies a node, only the picture of its
   * first member is visible, at the node.
   */
  updatePelativePos(): void {
    const { owner: agent, container } = this;
    if (!agent?.nodeId) return;
    Tween.stop(container);
    const { scene, teamId, nodeId } = agent;
    const team = teamId ? scene?.getTeamById(teamId) : undefined;
    const isMoving = !!agent.movingNodeId;
    const isAtHome = nodeId === agent.bornNodeId;
    const isGuard = !!team && team === scene?.getGuardTeamByNode(nodeId) && agent.isLeader;
    container.visible = isAtHome || isMoving || isGuard;
    if (!container.visible) return;
    Tween.on(container).to(this.#placeOf(agent, team, isAtHome, isMoving), PLACING_TIME);
  }

  #placeOf(
    agent: ThreeCityAgent,
    team: CampTeam | undefined,
    isAtHome: boolean,
    isMoving: boolean,
  ): PointLike {
    if (!isAtHome && !isMoving) {
      const { x, y } = agent.scene?.getNodeById(agent.nodeId)?.guise?.getRefPoint('P_player1') ?? {
        x: 0,
        y: 0,
      };
      return { x, y };
    }
    const waits = isAtHome && !isMoving;
    const left = waits ? (team?.bornRandomx ?? Math.trunc(NumberUtils.rand(-100, 100))) : 0;
    const top = waits ? (team?.bornRandomy ?? Math.trunc(NumberUtils.rand(-50, 50))) : 0;
    const [x, y] = PLACES[team?.memberList.length ?? 1]?.[agent.teamSlotId - 1] ?? [0, 0];
    return { x: left + x, y: top + y };
  }
}

classes.register('com.GThree', GThree);
