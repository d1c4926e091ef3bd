import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { DSprite } from '#platform/engine/animation/DSprite';
import { Tween } from '#platform/engine/tween/Tween';
import { UIImage } from '#platform/kit/UIImage';
import type { CityAgent } from '#scene/agents/CityAgent';
import { GAgent } from './GAgent';

const COLOURS: Readonly<Record<number, number>> = { 1: 0x41d9cc, 2: 0xc632f1 };
const YELLOW = 0xffef6c;
const PLACING_TIME = 300;
/** Size of the player's picture, in pixels. */
const HEAD = 93;
// Size of the background behind the player's name, in pixels.
const NAME_WIDTH = 229;
const NAME_HEIGHT = 26;

interface CampTeam {
  readonly memberList: readonly object[];
  readonly bornRandomx: number;
  readonly bornRandomy: number;
}

interface CampAgent extends CityAgent {
  readonly nodeId: number;
  readonly bornNodeId: number;
  readonly movingNodeId: number;
  readonly teamId: number;
}

/** City of the three camps, which contains teams and nodes. */
interface CampCity {
  getTeamById(teamId: number): CampTeam | undefined;
  getGuardTeamByNode(nodeId: number): CampTeam | undefined;
  getNodeById(
    nodeId: number,
  ): { guise?: { getRefPoint(name: string): { x: number; y: number } } } | undefined;
}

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

const signed = (limit: number) => Math.floor(limit * Math.random()) * (Math.random() >= 0.5 ? 1 : -1);

/** Displays a player in the city of the three camps, as a picture of the head at the position of the team. */
export class GThree extends GAgent {
  readonly container = new DSprite();
  readonly headIcon = new UIImage();
  readonly nameBg = new UIImage();

  private get camp(): CampAgent | undefined {
    return this.owner as CampAgent | undefined;
  }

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
    this.choosable(false);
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
    const { camp, container } = this;
    if (!camp?.nodeId) return;
    Tween.stop(container);
    const city = camp.scene as object as CampCity | undefined;
    const team = camp.teamId ? city?.getTeamById(camp.teamId) : undefined;
    const guards = city?.getGuardTeamByNode(camp.nodeId);
    const isMoving = !!camp.movingNodeId;
    const isAtHome = camp.nodeId === camp.bornNodeId;
    const isGuard = !!team && team === guards && camp.teamSlotId === 1;
    container.visible = isAtHome || isMoving || isGuard;
    if (!container.visible) return;
    Tween.on(container).to(this.#placeOf(camp, city, team, isAtHome, isMoving, isGuard), PLACING_TIME);
  }

  #placeOf(
    camp: CampAgent,
    city: CampCity | undefined,
    team: CampTeam | undefined,
    isAtHome: boolean,
    isMoving: boolean,
    isGuard: boolean,
  ): { x: number; y: number } {
    if (isGuard && !isAtHome && !isMoving) {
      const { x, y } = city?.getNodeById(camp.nodeId)?.guise?.getRefPoint('P_player1') ?? { x: 0, y: 0 };
      return { x, y };
    }
    const waits = isAtHome && !isMoving;
    const left = waits ? (team?.bornRandomx ?? signed(100)) : 0;
    const top = waits ? (team?.bornRandomy ?? signed(50)) : 0;
    const [x, y] = PLACES[team?.memberList.length ?? 1]?.[camp.teamSlotId - 1] ?? [0, 0];
    return { x: left + x, y: top + y };
  }
}

classes.register('com.GThree', GThree);
