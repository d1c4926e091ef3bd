/*
 * Passes creation records to `GameService.createEntity`, then puts the new entity into the scene
 * that its record names in `sceneeid`.
 */
import type { BulletExtra, MonsterExtra, NodeExtra } from '#data/creationRecords';
import { classes, type Of } from '#platform/core/classes';
import { GameService } from '#platform/core/remote/GameService';

/** Creates entities that exist on this client only, and adds them to their scene. */
export class EntityTypeD {
  /**
   * The ID comes from the record, because `LRoom.onKillMonster` compares the server's monster ID
   * with `$eid`.
   */
  static createMonster(record: MonsterExtra): Of<'Monster'> | undefined {
    return make('Monster', record.monstereid, record);
  }

  static createBullet(record: BulletExtra): Of<'Bullet'> | undefined {
    return make('Bullet', 0, record);
  }

  static createCNode(record: NodeExtra): Of<'CNode'> | undefined {
    return make('CNode', 0, record);
  }
}

function make<K extends 'Monster' | 'Bullet' | 'CNode'>(
  name: K,
  eid: number,
  record: { sceneeid: number },
): Of<K> | undefined {
  const sprite = GameService.createEntity(name, eid, null, record) as Of<K> | undefined;
  // Without an entity, nothing enters a scene and the caller gets undefined.
  sprite?.enterScene(record.sceneeid);
  return sprite;
}

classes.register('com.EntityTypeD', EntityTypeD);
