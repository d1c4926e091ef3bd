/*
 * Tests how a map is drawn: scrolling layers, tile loading, the change between two grounds,
 * falling items, smoothed movement, drawing order and the texts above units. The scenery tests
 * build a real `BaseMapLayer` on a minimal fake scene, move one shared camera and read the
 * positions and requests that result. They use real timers and wait for a `TestServer`, whereas
 * the `FloatTexts` tests use fake timers and run frames by hand. Tests that replace global
 * behaviour, such as `Math.random` or the clock, restore it at their end.
 */
import { Container, Texture } from 'pixi.js';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { classes } from '#platform/core/classes';
import { onPhase, runFrame } from '#platform/core/frame';
import { until } from '#platform/core/testing';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import { Rectangle } from '#platform/engine/geometry';
import { Stage } from '#platform/engine/Stage';
import type { GlyphText } from '#platform/engine/text/GlyphText';
import { Tween } from '#platform/engine/tween/Tween';
import { png, TestServer } from '#platform/resources/testServer';
import { glyphCodes } from '#sandbox/art/fonts/styles';
import { GoodsItemDrop1 } from '#ui/widgets/icons/GoodsItemDrop1';
import type { Room } from '../Room';
import type { Scene } from '../Scene';
import { BaseMapLayer } from './BaseMapLayer';
import { sortFigures } from './BaseMapView';
import { damageGlyphs } from './damageFont';
import { FloatTexts } from './FloatTexts';
import { keepGround, layGround } from './formerGround';
import { Glide } from './Glide';
import { MapTile } from './MapTile';
import type { MapTileCanvas } from './MapTileCanvas';
import { flightFrom } from './RoomMapView';

const RES = 'resource/assets/res/map';
const WIDTH = 1340;

describe('scenery', () => {
  let server: TestServer;
  let camera: Rectangle;
  // The scene holds the camera object itself, so later changes of `camera.x` also reach the layer.
  // `element` is the ID of a row in `SceneElementData`: 1 is the first ground, 2 the next one.
  const layerOf = (speed: number, element = 1) => {
    const mapCfg = { id: 1, sceneMap: 'hills', mapWide: WIDTH };
    const scene = {
      mapCfg,
      sceneMap: 'hills',
      mapWidth: WIDTH,
      mapHeight: WIDTH,
      camera,
      getSpeedByLayer: () => speed,
      getElementsByLayer: () => [element],
    };
    return new BaseMapLayer(scene as unknown as Scene, 3);
  };

  beforeEach(() => {
    server = new TestServer({});
    // The lower edge of the view is at 134 + 1206 = 1340, which is exactly the height of the map.
    // Only `x` changes in the tests.
    camera = new Rectangle(0, 134, 750, 1206);
    useTables({
      SceneElementData: [
        { id: 1, guise: 'hills/ground' },
        { id: 2, guise: 'hills/next' },
      ],
    });
  });

  test.each([0, 0.3, 1])('a layer with the speed %f fills the screen at every camera position', speed => {
    const layer = layerOf(speed);
    layer.showBg();
    // Includes two whole map widths (2680), a fraction just beyond them, and positions far outside
    // the map on both sides. The final 0 checks the way back after a very long jump.
    for (const x of [0, 375, 900, 2680, 2681.5, -40, -3000, 1e5, 0]) {
      camera.x = x;
      layer.update(camera);
      // Either copy of the ground can be the left one, depending on the camera. Without the
      // comparison function, `sort` would compare the numbers as strings.
      const [left, right] = [layer.elements1[0].x, layer.elements2[0].x].sort((a, b) => a - b);
      expect(right - left).toBe(WIDTH);
      expect(layer.x + left).toBeLessThanOrEqual(0);
      // `right + WIDTH` is the end of the right copy. Together with the previous check, the two
      // copies cover the screen from 0 to 750 without a gap.
      expect(layer.x + right + WIDTH).toBeGreaterThanOrEqual(750);
    }
    layer.destroy();
  });

  test('a layer loads each tile once when it comes into view, and cuts it at the end of the map', async () => {
    server.files[`${RES}/hills/ground_min.png`] = png(134, 134);
    server.files[`${RES}/hills/ground.json`] = { column: 3, row: 3, mapId: 'ground' };
    // Three columns of 512 pixels are 1536 pixels wide, but the map has only 1340. So the last
    // column, which starts at 1024, keeps 316 pixels.
    for (let i = 0; i < 9; i++) server.files[`${RES}/hills/ground/${i}.png`] = png(512, 512);
    const layer = layerOf(1);
    layer.showBg();
    const seen = async (x: number) => {
      camera.x = x;
      layer.update(camera);
      // During the first update, the tiles between the old and the new position are also visible.
      layer.update(camera);
      await server.settled();
      const places: string[] = [];
      for (const element of [...layer.elements1, ...layer.elements2]) {
        for (const canvas of element.children as DisplayContainer[]) {
          for (const tile of canvas.children) {
            if (tile instanceof MapTile) places.push(`${element.x + tile.x}+${tile.width}`);
          }
        }
      }
      // Tiles of different rows have the same horizontal position and width, so the set reduces
      // them to one entry per column. The order is that of strings: "1024+316" comes before
      // "512+512".
      return [...new Set(places)].sort();
    };
    await server.settled();
    expect(await seen(200)).toEqual(['0+512', '512+512']);
    // The view reaches from 800 to 1550. It touches the columns at 512 and 1024, and then the
    // first column of the second copy, which starts at 1340.
    expect(await seen(800)).toEqual(['1024+316', '1340+512', '512+512']);
    await seen(200);
    const asked = server.requests.length;
    await seen(800);
    // Returning to places that have been in view before must not cause requests. The next check
    // also excludes that a file was requested twice earlier.
    expect(server.requests).toHaveLength(asked);
    expect(new Set(server.requests).size).toBe(asked);
    layer.destroy();
  });

  test('the next map reuses the textures of the parts of a thumbnail', async () => {
    server.files[`${RES}/hills/ground_min.png`] = png(134, 134);
    server.files[`${RES}/hills/ground.json`] = { column: 3, row: 3, mapId: 'ground' };
    const known = new Set<unknown>();
    const frames: string[][] = [];
    for (const _ of ['first', 'second']) {
      const layer = layerOf(1);
      layer.showBg();
      await server.settled();
      const textures = [...layer.elements1, ...layer.elements2].flatMap(({ children: [canvas] }) =>
        Array.from((canvas as MapTileCanvas).thumbTiles.values(), ({ texture }) => texture),
      );
      for (const texture of textures) known.add(texture);
      // The frames must be noted before `destroy`, because afterwards the textures refer to the
      // source of the empty texture.
      frames.push(textures.map(({ frame: { x, y }, source }) => `${x}+${y} of ${source.width}`));
      layer.destroy();
      expect(textures.map(({ source }) => source === Texture.EMPTY.source)).not.toContain(false);
    }
    expect(frames[0][0]).toBe('0+0 of 134');
    expect(frames[1]).toEqual(frames[0]);
    // If each layer created its own textures, none would be met again in the second pass. A
    // smaller set proves that at least one texture object was used repeatedly.
    expect(known.size).toBeLessThan(2 * frames[0].length);
  });

  test('the ground of the previous map stays visible until the new ground has loaded', async () => {
    for (const name of ['ground', 'next']) {
      server.files[`${RES}/hills/${name}_min.png`] = png(134, 134);
      server.files[`${RES}/hills/${name}.json`] = { column: 3, row: 3, mapId: name };
      for (let i = 0; i < 9; i++) server.files[`${RES}/hills/${name}/${i}.png`] = png(512, 512);
    }
    // The old ground fades out with a tween, and `runFrame` only advances tweens if their update
    // belongs to a phase.
    onPhase('tweens', Tween.update);
    const previous = layerOf(1);
    const next = layerOf(1, 2);
    previous.showBg();
    await server.settled();
    keepGround(new DisplayContainer(), [previous]);
    const map = new DisplayContainer();
    // `layGround` looks up the index of the layer in the map to put the old ground directly above
    // it, so the layer must be added first.
    map.addChild(next);
    // The server must hold back its answers before `showBg` requests the pictures. Otherwise, the
    // new ground could be complete too early.
    server.holdsBack = true;
    next.showBg();
    layGround(map, [next]);
    // The new ground is checked every 100 milliseconds, so this covers several checks but stays
    // far below the limit of 5000, after which the old ground would disappear anyway.
    await new Promise(resolve => setTimeout(resolve, 300));
    expect(map.children).toHaveLength(2);
    server.holdsBack = false;
    await server.answer();
    // After the pictures have arrived, the next check starts the fade of 400 milliseconds. Only
    // its end removes the old ground, so frames must run repeatedly until then.
    await until(() => {
      next.update(camera);
      runFrame();
      expect(map.children).toEqual([next]);
    });
    next.destroy();
    previous.destroy();
  });
});

test('dropped items land on the road and within the view', () => {
  // The view ends at 500 + 750 = 1250. The item starts at 1240, close to this edge and below the
  // road, and must come to rest at 1210 or further left.
  const room = { camera: new Rectangle(500, 134, 750, 1206), roadTop: 1100, roadFloor: 1200 } as Room;
  for (const share of [0, 0.5, 0.99]) {
    vi.spyOn(Math, 'random').mockReturnValue(share);
    const drop = Object.assign(new GoodsItemDrop1(), flightFrom(1240, 1290, room));
    drop.factor = 1;
    expect(drop.x).toBeLessThanOrEqual(1210);
    expect([1100, 1200]).toContain(drop.endY);
  }
  vi.restoreAllMocks();
});

test('Glide smooths the movement between two steps, but not over long distances', () => {
  const glide = new Glide();
  const figure = new Container();
  const drawn: number[] = [];
  const draw = (share: number) => {
    glide.draw(share);
    // The pivot shifts the picture without changing `x`, so the difference is the position at
    // which the figure appears.
    drawn.push(figure.x - figure.pivot.x);
  };
  for (const x of [0, 10, 20, 420]) {
    figure.x = x;
    glide.follow(figure);
    glide.endStep();
    for (const share of [0, 0.4, 0.8]) draw(share);
  }
  // Each step yields three values. From 10 to 20, the shares 0, 0.4 and 0.8 give 10, 14 and 18.
  // The jump from 20 to 420 is shown at once.
  expect(drawn).toEqual([0, 0, 0, 0, 4, 8, 10, 14, 18, 420, 420, 420]);
  glide.clear();
  expect(figure.pivot.x).toBe(0);
});

test('`sortFigures` sorts by the vertical position, then by the order in which the figures were added', () => {
  const layer = new DisplayContainer();
  const add = (name: string, y: number) => {
    const figure = new DisplayContainer();
    Object.assign(figure, { name, y });
    return layer.addChild(figure);
  };
  const [, b] = [add('a', 30), add('b', 10), add('c', 30), add('d', 20)];
  const order = () => {
    sortFigures(layer);
    return layer.children.map(({ name }) => name).join('');
  };
  // "a" and "c" are both at 30, so "a" stays in front of "c" in the list, as it was added first.
  expect(order()).toBe('bdac');
  b.y = 40;
  expect(order()).toBe('dacb');
});

test('the damage font has the same characters as its picture', () => {
  // The codes follow from the sorted order of the keys. A new word shifts the codes of all keys
  // behind it, so the picture must be changed together with the list.
  const own = [...damageGlyphs].map(([key, sign]) => [key, sign.charCodeAt(0)]);
  expect(own).toEqual([...glyphCodes('font_damage_1_fnt')]);
});

describe('FloatTexts', () => {
  let floats: FloatTexts;
  let layer: DisplayContainer;
  let target: Record<string, unknown>;
  // Translates the characters back into their keys, so that the expected texts are readable. This
  // works because each key has its own character.
  const words = () => {
    const keys = new Map(Array.from(damageGlyphs, ([key, sign]) => [sign, key]));
    return layer.children.map(text => Array.from((text as GlyphText).text, sign => keys.get(sign)).join(' '));
  };
  const pass = async (ms: number) => {
    await vi.advanceTimersByTimeAsync(ms);
    runFrame();
  };

  beforeEach(() => {
    vi.useFakeTimers();
    new TestServer({});
    stub('Role', {});
    // The class extends the stub of `Role`, so the target counts as both. `Role` must therefore be
    // registered first.
    classes.register('BattleRole', class extends (classes.find<new () => object>('Role')!) {} as never);
    stub('Player', { in: { rid: 1 } });
    const BattleRole = classes.find<new () => Record<string, unknown>>('BattleRole')!;
    const room = {
      getSpriteByEid: () => target,
      getAgentByRid: () => ({ side: 1 }),
    } as unknown as Room;
    // The target is on side 2 and the agent on side 1, so they are enemies. The float times are
    // far in the past, so no earlier text delays the first one.
    target = Object.assign(new BattleRole(), {
      $eid: 5,
      side: 2,
      scene: room,
      x: 0,
      y: 0,
      z: 0,
      hpFloatTime: -1e9,
      buffFloatTime: -1e9,
    });
    layer = new DisplayContainer();
    new Stage().addChild(layer);
    floats = new FloatTexts(room, layer);
  });
  afterEach(() => {
    floats.destroy();
    vi.useRealTimers();
  });

  test('shows the first damage immediately, then the sum of each half second', async () => {
    const hit = (flags: number, change: number, kills = false) =>
      floats.onBuffEffect(5, flags, change, 0, kills);
    await pass(1000);
    hit(0, -100);
    expect(words()).toEqual(['白_1 白_0 白_0']);
    hit(0, -30);
    hit(2, -7);
    hit(0, -12);
    expect(words()).toHaveLength(1);
    await pass(900);
    // The normal hits of 30 and 12 add up to 42. The hit with the flag 2 is not part of this sum
    // and gets its own text in another colour.
    expect(words().slice(1)).toEqual(['白_4 白_2', '黄_暴 黄_7']);
    hit(0, -1);
    hit(0, -2, true);
    await pass(300);
    expect(words().at(-1)).toBe('白_3');
  });

  test('shows the damage that ends a fight', async () => {
    // `target.scene` is the same object as the room of `floats`, so both see the change. No time
    // passes after the hit, so its text must appear immediately.
    Object.assign(target.scene as object, { waiting: true });
    await pass(1000);
    floats.onBuffEffect(5, 0, -7, 0, true);
    expect(words()).toEqual(['白_7']);
  });
});
