import { inject, Injectable } from '@angular/core';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { isWhole } from '@app/core/partial-list';
import { KeptList } from '@app/platform/stores/kept-list';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { HttpService } from '@app/services/backend/http.service';
import { isUnreachable } from '@app/services/backend/outage';
import type { SyncModule } from './data-set';

/** That a row of a list was read or deleted, and how the backend is told. */
export interface Mark {
  list: SyncModule;
  id: string;
  kind: 'read' | 'deleted';
  service: string;
  method: string;
  data: object;
}

/** What the backend has been told stays so on this phone, whatever it makes of it. */
type KeptMark = Mark & { isTold?: boolean };

interface Listed {
  _id?: string;
  readStatus?: string;
}

const isSame = (one: Mark, other: Mark) => one.list === other.list && one.id === other.id && one.kind === other.kind;

/** Sees to it that what was read or deleted stays so: each mark is kept until the backend's own list shows it. */
@Injectable({ providedIn: 'root' })
export class Marks {
  private readonly globals = inject(Globals);
  private readonly http = inject(HttpService);
  private readonly marks = new KeptList<KeptMark>(inject(KeyValueStore), 'UNCONFIRMED_MARKS', this.globals.currentUser);

  /** The backend is told too, which nobody waits for. */
  async set(mark: Mark): Promise<void> {
    await this.marks.change((marks) => [...marks.filter((other) => !isSame(other, mark)), mark]);
    void this.tell(mark);
  }

  /** A list of the backend as the user has left it. What the backend hasn't heard by then is told again. */
  async on<Row extends Listed>(list: SyncModule, fetched: Promise<Row[] | null>): Promise<Row[] | null> {
    const rows = await fetched;
    const marks = (await this.marks.read()).filter((mark) => mark.list === list);
    const isShown = ({ id, kind }: Mark) => {
      const row = rows?.find(({ _id }) => _id === id);
      return row ? kind === 'read' && row.readStatus === 'Y' : !!rows && isWhole(rows);
    };
    const [shown, open] = [marks.filter(isShown), marks.filter((mark) => !isShown(mark))];
    if (shown.length) await this.marks.change((all) => all.filter((mark) => !shown.some((other) => isSame(other, mark))));
    void this.tell(...open.filter(({ isTold }) => !isTold));
    if (!rows) return null;
    const has = (row: Row, kind: Mark['kind']) => open.some((mark) => mark.id === row._id && mark.kind === kind);
    return rows.filter((row) => !has(row, 'deleted')).map((row) => (has(row, 'read') ? { ...row, readStatus: 'Y' } : row));
  }

  /** One after the other: all at once, they would hold up whatever else is asked. A backend that is down isn't told of the others. */
  private async tell(...marks: readonly Mark[]): Promise<void> {
    for (const mark of marks) {
      try {
        await this.http.request(mark.method, mark.service, mark.data);
      } catch (error) {
        console.debug('The backend may not know what was read or deleted:', failureCode(error));
        if (isUnreachable(error)) return;
      }
      await this.marks.change((all) => all.map((kept) => (isSame(kept, mark) ? { ...kept, isTold: true } : kept)));
    }
  }
}
