# Where fingers hit the buildings and aprons, and the mall's things, follows from their pictures.
add_custom_target(hit_ranges VERBATIM
    COMMAND hitranges ${resources_output}/building ${resources_output}/planes ${resources_output}/Table/HitRanges.plist
    COMMAND hitranges ${resources_output}/mall/building/shelf ${resources_output}/mall/building/decoration
            ${resources_output}/Table/MallHitRanges.plist)
add_dependencies(hit_ranges draw_pictures)
add_dependencies(resources hit_ranges)
