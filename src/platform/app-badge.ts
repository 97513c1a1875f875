import { Injectable } from '@angular/core';
import { Badge } from '@capawesome/capacitor-badge';

/** The number on the app's icon. */
@Injectable({ providedIn: 'root' })
export class AppBadge {
  async supported(): Promise<boolean> {
    return (await Badge.isSupported()).isSupported;
  }

  /** Shows the number; 0 takes the badge away. */
  set(count: number): Promise<void> {
    return Badge.set({ count });
  }
}
