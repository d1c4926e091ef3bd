import type { Combo } from './Combo';

declare module '../platform/core/App' {
  interface AppEvents {
    c138: { eid: number; rid: number };
    c140: { combo: Combo };
    c141: undefined;
    c142: { skillId: number; eid: number };
    c143: { eid: number; rid: number };
    c144: { eid: number; rid: number };
    c145: { eid: number; rid: number };
    c146: { eid: number; rid: number };
    c150: { eid: number; skillId: number };
    c336: { eid: number };
    c337: { eid: number };
    c354: undefined;
  }
}
