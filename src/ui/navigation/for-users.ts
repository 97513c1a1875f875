import { inject } from '@angular/core';
import { Route } from '@angular/router';
import { Globals } from '@app/core/globals/globals';

const isSignedIn = () => !inject(Globals).isGuest();

/** A page about an account. For a guest, who can come by a browser's address bar, its address is unknown and so leads home. */
export const forUsers = (route: Route): Route => ({ ...route, canMatch: [isSignedIn] });
