import { HeldAddress, PickupAddressInputs, PickupAddressResult } from '@app/core/records/address-page';
import { ADDRBOOK_SCHEDULEPICKUP_PAGE } from '@app/core/constants/address-pages';
import { ADOBE_MODULE_SCHEDULE_PICKUP } from '@app/core/constants/analytics';
import { PartyAddress } from '@app/core/records/party-address';
import { newSchedulePickup, SchedulePickup } from '@app/core/records/schedule-pickup';
import { UserAddress } from '@app/core/records/user-address';
import { Overlays } from '@app/ui/navigation/overlays';

type Address = Partial<UserAddress>;

/** A pickup that holds nothing but where the courier comes, and whom to ask for. */
export function pickupAt(address: Address): SchedulePickup {
  const { name, companyNm, nickName, addLn1, addLn2, addLn3, ctryCd, postCd, ctyNm, sbNm, ctryDivNm, ctryDivCd } = address;
  const { shippingEmail, phoneType, phoneNo, phoneNoCtryCd, extension, isFavouriteFrom, isFavouriteTo } = address;
  const contact = { shippingEmail, email: shippingEmail, phoneType, phoneNo, mobilePhoneNo: phoneNo, phoneNoCtryCd, extension };
  const place = { addLn1, addLn2, addLn3, ctryCd, postCd, ctyNm, suburb: sbNm, ctryDivNm, ctryDivCd };
  return newSchedulePickup({ name, companyNm, nickName, ...contact, ...place, isFavouriteFrom, isFavouriteTo });
}

/** The same for a shipment's sender. */
export function pickupAtSender({ email, mobileNo, mobileIDDCtryCd, extNo, ...sender }: PartyAddress): SchedulePickup {
  return pickupAt({ ...sender, shippingEmail: email, phoneNo: mobileNo, phoneNoCtryCd: mobileIDDCtryCd, extension: extNo });
}

/** The address of a pickup, with its place in the address book. */
export function heldAddress(address: Address): HeldAddress {
  const { _id, addType, isDefault } = address;
  return { schedulePickup: pickupAt(address), isAddID: _id ?? '', isAddType: addType || 'N', isDefault: isDefault || 'N' };
}

/** Opens the address form, which also finds out the cut-off of the address. Nothing when the user left it. */
export async function askForAddress(overlays: Overlays, dtmData: PickupAddressInputs['dtmData']): Promise<PickupAddressResult | undefined> {
  const analyticsData = { fromModule: ADOBE_MODULE_SCHEDULE_PICKUP };
  const result = await overlays.drawer('add-address-new', { addressPage: ADDRBOOK_SCHEDULEPICKUP_PAGE, analyticsData, dtmData });
  return result && 'cutOffInfo' in result ? result : undefined;
}
